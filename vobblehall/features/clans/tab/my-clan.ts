/*
 * Fills the pane for the player's own clan. Members get the clan's detail page. Others get an
 * invitation box, whose content depends on whether they are signed in, followed by a few clans
 * from the loaded board that they could join. The pane is emptied and rebuilt on each call, so
 * nothing in it survives a redraw.
 */
import { MAX_CLAN_MEMBERS } from '../../../../records/clans/clan.ts';
import { HQ_LEVELS, HQ_RENT } from '../../../../records/clans/own-clan.ts';
import { prizeRules } from '../../../../records/contests/prizes.ts';
import { CLAN_DISCOUNT } from '../../../../records/land/land-price.ts';
import { percent } from '../../../../records/text.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { signInButton } from './access.ts';
import { clDetail } from './detail.ts';
import { clanCard } from './finding.ts';
import { hasRoom } from './joining.ts';
import { clLogo } from './logo.ts';
import { clTab } from './moves.ts';
import { CL, clById, clMe } from './state.ts';

/** Clans to suggest to players without one. */
const MAX_SUGGESTIONS = 3;

/**
 * Built once when the module loads, so SETTINGS must exist by then. Dividing by 100 turns basis
 * points into percent: 2500 would read 25%.
 */
const BENEFITS = [
  ['🏷️', 'Cheaper land', `${percent(CLAN_DISCOUNT)} off in your clan's own district`],
  ['📈', 'More rent', `Your shared clan house adds up to ${percent(HQ_LEVELS.length * HQ_RENT)}`],
  ...(SETTINGS.avaxPrizes
    ? [['🏆', 'AVAX to win', `The best clan shares ${prizeRules.clan_bps / 100}% of the weekly prize`]]
    : []),
];

export function clMineUi() {
  const pane = $('clmine');
  if (!pane) return;
  pane.replaceChildren();
  if (CL.myId !== null) return clDetail(pane, CL.myId, true);
  pane.append(invitation());
  propose(pane);
}

function invitation() {
  const box = el('section', 'cbox awning clwhy');
  const description = el('div');
  const row = el('div', 'crow');
  // Signed-in players choose between founding and finding, and see their open requests. Others
  // first get the sign-in button.
  if (clMe()) {
    const text = `Found your own clan with up to ${MAX_CLAN_MEMBERS} traders, or join one that matches your style.`;
    description.append(
      el('h3', null, 'You are not in a clan yet'),
      el('p', null, text),
      ...pendingRequests(),
    );
    v3Btn(row, '+ Create a clan', () => clTab('new'), 'ghost');
    v3Btn(row, 'Find a clan', () => clTab('find'));
  } else {
    const text = 'Clans are only for traders signed in with X, so every member is a real account.';
    description.append(el('h3', null, 'Better together'), el('p', null, text));
    signInButton(row);
  }
  description.append(row);
  box.append(clLogo({ s: 'seal', t: 'gold', g: 'swords' }, 96), description, gains());
  return box;
}

function gains() {
  const list = el('ul');
  for (const [icon, title, text] of BENEFITS) {
    const gain = el('li');
    gain.append(el('span', 'qi', icon), el('b', null, title), el('small', null, text));
    list.append(gain);
  }
  return list;
}

function pendingRequests() {
  // Callers spread the result into append, so an empty list adds nothing.
  if (!CL.myReq.length) return [];
  const line = el('p', 'gold', 'Waiting for approval: ');
  // A requested clan that clById doesn't find is called "a clan". Turning translation off keeps
  // the browser from translating clan names.
  const names = el('span', null, CL.myReq.map((id) => clById(id)?.name ?? 'a clan').join(', '));
  names.translate = false;
  line.append(names);
  return [line];
}

function propose(pane: HTMLElement) {
  // Keeps the board's order and takes the first three that are open, have a member and have room.
  // Empty clans and those of AI traders are left out.
  const open = CL.board
    .filter((clan) => clan.open && clan.members > 0 && hasRoom(clan))
    .slice(0, MAX_SUGGESTIONS);
  // Without a match, the heading is left out too.
  if (!open.length) return;
  const cards = el('div', 'clcards');
  cards.append(...open.map(clanCard));
  pane.append(el('h3', 'cqh', clMe() ? 'Join one now' : 'These clans have room'), cards);
}
