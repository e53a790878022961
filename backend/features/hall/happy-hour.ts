import type { HappyHour } from '../../../records/town.ts';
import { burnMultiplier, endOfHour, happyHour } from '../../city/economy/happy-hours.ts';
import { reads } from '../../define.ts';

/** Whether burning $KORL currently counts more. */
export const empire_happy_info = reads({}, async ({ now }): Promise<HappyHour> => {
  const hour = happyHour(now);
  return {
    active: Boolean(hour),
    label: hour?.label ?? null,
    mult: burnMultiplier(now),
    ends: hour ? endOfHour(now).toISOString() : null,
  };
});
