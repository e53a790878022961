import { go } from '../../../core/page/tabs.ts';
import { inCity } from '../../../panel/in-the-city.ts';
import { showScreen } from '../../../panel/screens.ts';
import { $ } from '../../../shared/elements.ts';
import { v4Go } from '../../guide/progress/mission-ways.ts';

/** Where missions are done that the city doesn't have, or calls otherwise. */
const ways = new Map(
  Object.entries({
    checkin: () => globalThis.korlPassOpen?.(),
    chat: () => $('hcbtn')?.click(),
    fight: () => go('clans'),
    mission: () => inCity(() => showScreen('missions')),
    rent: () => inCity(() => v4Go('collect')),
  }),
);

/** Leads to where a mission is done. "d_bell" is the one of a day, "w_bells" that of a week. */
export function goToMission(code: string) {
  const mission = code.replace(/^._|s$/g, '');
  const way = ways.get(mission) ?? (() => inCity(() => v4Go(mission)));
  way();
}
