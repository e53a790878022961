import { expect, test, vi } from 'vitest';
import { ENV } from './environment.ts';
import { CUR } from './light.ts';
import { weatherHere } from './weather.ts';
import { ownLight, wxChip } from './weather-chip.ts';

test("the clock shows the player's local time, and updates itself", () => {
  vi.useFakeTimers({ now: new Date('2026-06-01T14:05:40') });
  const [chip, time, weather] = [{ textContent: '' }, { hidden: false }, { hidden: false }];
  const page: Record<string, object> = { cwx: chip, ctime: time, cwxb: weather };
  vi.stubGlobal('document', { getElementById: (id: string) => page[id] });
  ENV.live = { code: 0, cloud: 0, temp: 21.4, wind: 3 };
  wxChip();
  expect(chip.textContent).toMatch(/^☀️ Clear · New York 21°C · 0?2:05 PM$/);
  vi.advanceTimersByTime(21_000);
  expect(chip.textContent).toMatch(/0?2:06 PM$/);
  vi.advanceTimersByTime(60_000);
  expect(chip.textContent).toMatch(/0?2:07 PM$/);
  expect([time.hidden, weather.hidden]).toEqual([false, false]);
  // On a map where it is always a clear night, there is nothing to choose.
  ownLight.wrap('always night', () => () => ({ ...CUR, day: 0, night: 1 }));
  weatherHere.wrap('always clear', () => () => 'clear');
  wxChip();
  expect(chip.textContent).toBe('🌙 Clear · Night');
  expect([time.hidden, weather.hidden]).toEqual([true, true]);
});
