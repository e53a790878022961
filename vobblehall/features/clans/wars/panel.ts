import '../../../../page/look/clans/wars.css';
import { type WarsState, warRules } from '../../../../records/clans/wars.ts';
import { ZEZO } from '../../../map/state.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { explained } from '../../../panel/explained.ts';
import { showFailure, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { pts, timeUntil } from '../../../shared/format.ts';
import { warsOpen } from './overlay.ts';
import { rankingOf } from './ranking.ts';
import { WAR, warsLoad } from './state.ts';

const ABOUT = `Clans with at least ${warRules.need} members fight for the 16 districts of the Clan Wars map. Every member gets ${warRules.attacksADay} attacks a day. The clan with the most points in a district on Sunday 24:00 UTC holds it: everybody who attacked gets coins for every district the clan holds, double for the 4 middle ones. The clan that holds the most districts gets an extra bonus.`;

export function screen(body: HTMLElement) {
  v3Head(body, '⚔️ Clan Wars', '16 districts, one week, clan against clan');
  const about = v3Box(body);
  explained(about, 'wars', ABOUT);
  const row = el('div', 'crow');
  // Players without a clan have to join one first.
  v3Btn(row, '🗺️ Open the Clan Wars map', warsOpen, ZEZO.me?.clan ? undefined : 'ghost');
  about.append(row);
  const week = v3Box(body);
  if (WAR.d) showWeek(week, WAR.d);
  else week.append(el('p', null, 'Loading…'));
  warsLoad().then(
    (state) => showWeek(week, state),
    (error) => {
      if (WAR.d) return;
      week.replaceChildren();
      showFailure(week, cErr(error), () => refreshScreen('wars'));
    },
  );
}

function showWeek(box: HTMLElement, { ends_at, clan, me, board, rules }: WarsState) {
  const tiles = el('div', 'cwfigs');
  const lead = board.find(({ id }) => id === clan?.id)?.lead ?? 0;
  tiles.append(
    tile(`⏱️ ${timeUntil(ends_at)}`, 'week ends'),
    tile(`🏰 ${lead}`, 'districts you lead'),
    tile(`⚔️ ${me ? me.left : '–'}`, 'attacks left'),
  );
  box.replaceChildren(tiles);
  if (!clan) {
    box.append(el('p', null, 'You are not in a clan yet.'));
    v3Btn(box, '🛡️ Find a clan', () => showScreen('clan'));
  } else if (!clan.eligible) {
    const text = `[${clan.tag}] has ${clan.members} of the ${rules.need} members it needs to fight. Invite friends!`;
    box.append(el('p', null, text));
  }
  if (!board.length) return;
  box.append(el('h4', null, 'This week'), rankingOf(board, standingText));
}

function standingText({ lead, pts: points }: WarsState['board'][number]) {
  return `${lead} · ${pts(points)} pts`;
}

function tile(figure: string, text: string) {
  const element = el('div');
  element.append(el('b', null, figure), el('small', null, text));
  return element;
}
