import { go } from '../../../core/page/tabs.ts';
import { showInCity } from '../../../panel/in-the-city.ts';
import { showScreen } from '../../../panel/screens.ts';
import { $ } from '../../../shared/elements.ts';
import { v4Go } from '../../guide/progress/mission-targets.ts';

/** Missions that the city doesn't have, or for which it uses other names. */
const openers = new Map(
  Object.entries({
    checkin: () => globalThis.korlPassOpen?.(),
    chat: () => $('hcbtn')?.click(),
    fight: () => go('clans'),
    mission: () => showInCity(() => showScreen('missions')),
    rent: () => showInCity(() => v4Go('collect')),
  }),
);

/** Opens the place for a mission. Codes start with the period, such as "d_bell" for a day and "w_bells" for a week. */
export function goToMission(code: string) {
  const mission = code.replace(/^._|s$/g, '');
  const open = openers.get(mission) ?? (() => showInCity(() => v4Go(mission)));
  open();
}
