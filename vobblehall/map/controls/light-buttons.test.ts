import { expect, test, vi } from 'vitest';
import { ENV } from '../light/environment.ts';
import { weatherHere } from '../light/weather.ts';
import { nextWeather } from './light-buttons.ts';

test('without snow, the button goes through all other weather, and updates the chip', () => {
  const [chip, button] = [{ textContent: '' }, { hidden: true }];
  vi.stubGlobal('document', { getElementById: (id: string) => ({ cwx: chip, cwxb: button })[id] });
  weatherHere.wrap('no snow', () => (city) => (city === 'snow' ? 'clear' : city));
  Object.assign(ENV, { time: 'day', wx: 'snow', live: null });
  for (const [sky, shown] of [
    ['live', 'Clear'],
    ['clear', 'Clear'],
    ['cloudy', 'Cloudy'],
    ['rain', 'Rain'],
    ['fog', 'Fog'],
    ['storm', 'Storm'],
    ['live', 'Clear'],
  ]) {
    nextWeather();
    expect([ENV.wx, button.hidden, chip.textContent.split(' ').at(1)]).toEqual([sky, false, shown]);
  }
});
