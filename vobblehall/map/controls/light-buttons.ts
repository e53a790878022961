import { lss } from '../../shared/device.ts';
import { ENV, TIMES } from '../light/environment.ts';
import { skiesHere } from '../light/weather.ts';
import { wxChip } from '../light/weather-chip.ts';
import { SPR } from '../pictures/sprites.ts';

/** The clock button: from the player's own clock to day, sunset and night. */
export function nextTime() {
  ENV.time = after(TIMES, ENV.time);
  lss('korl-city-time', ENV.time);
  // The night's pictures are wanted now, not at the next look for missing ones.
  SPR.t = 0;
  wxChip();
}

/** The weather button: from the live weather to every other kind that comes here. */
export function nextWeather() {
  ENV.wx = after(skiesHere(), ENV.wx);
  lss('korl-city-wx', ENV.wx);
  wxChip();
}

function after<T>(choices: readonly T[], choice: T) {
  return choices[(choices.indexOf(choice) + 1) % choices.length] as T;
}
