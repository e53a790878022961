import { lss } from '../../shared/device.ts';
import { ENV, TIMES } from '../light/environment.ts';
import { skiesHere } from '../light/weather.ts';
import { wxChip } from '../light/weather-chip.ts';
import { SPR } from '../pictures/sprites.ts';

export function nextTime() {
  ENV.time = nextOf(TIMES, ENV.time);
  lss('korl-city-time', ENV.time);
  // Loads the night sprites immediately.
  SPR.t = 0;
  wxChip();
}

export function nextWeather() {
  ENV.wx = nextOf(skiesHere(), ENV.wx);
  lss('korl-city-wx', ENV.wx);
  wxChip();
}

function nextOf<T>(choices: readonly T[], choice: T) {
  return choices[(choices.indexOf(choice) + 1) % choices.length] as T;
}
