import type { Tourney, TourneyList } from '../../../../records/contests/tournaments.ts';
import { cgGo } from '../../../map/showing.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { everySecond } from '../../../panel/each-second.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { counted, pts, timeUntil } from '../../../shared/format.ts';
import { isPaymentPending, tnyEnter } from './entering.ts';
import { kindOf, playersText, scoreTxt } from './kinds.ts';

const LEADERS = 5;

export function showOpen(body: HTMLElement, tournament: Tourney, list: TourneyList, reload: () => unknown) {
  const { kind, pot, entries, ends_at } = tournament;
  const { icon, title, text, picture } = kindOf(kind);
  const box = v3Box(body, null, 'ctny');
  const head = el('div', 'cthead');
  const view = el('img');
  Object.assign(view, { src: `/vobblehall/pictures/${picture}.webp`, alt: '' });
  head.append(view, el('b', null, `${icon} ${title}`), el('p', null, text));
  const figures = el('div', 'ctfig');
  const left = figure('', 'left');
  everySecond(left, () => {
    const time = left.querySelector('b');
    if (time) time.textContent = timeUntil(ends_at);
  });
  const entered = figure(pts(entries), entries === 1 ? 'player' : 'players');
  figures.append(figure(`${pts(pot)} $KORL`, 'prize pot'), entered, left);
  box.append(head, figures, leaders(tournament));
  if (entries < tournament.least_players) box.append(el('small', null, playersText(tournament)));
  showEntry(box, tournament, list, reload);
  const openWars = globalThis.__warsOpen;
  if (kind === 'clan' && openWars) v3Btn(box, '⚔️ Clan Wars map', () => openWars(), 'ghost');
}

function figure(value: string, name: string) {
  const tile = el('div');
  tile.append(el('b', null, value), el('small', null, name));
  return tile;
}

function leaders({ kind, top }: Tourney) {
  const best = el('ol', 'ctop');
  for (const [index, { name, players, score }] of top.slice(0, LEADERS).entries()) {
    const line = el('li');
    const player = el('span', null, `${index + 1}. ${name}${players ? ` (${players})` : ''}`);
    player.translate = false;
    line.append(player, el('b', null, scoreTxt(kind, score)));
    best.append(line);
  }
  return best;
}

/** The error code that explains why the player can't enter. */
export function whyNotEnter({ kind, me, entry_until }: Tourney, list: TourneyList) {
  if (me) return 'already_in';
  if (cityNow() >= Date.parse(entry_until)) return 'entries_closed';
  if (kind === 'clan' && !list.my_clan) return 'no_clan';
  if (kind === 'clan' && list.clan_lacks) return 'clan_too_small';
  return kind === 'park' && list.lacks_park && 'park_first';
}

function showEntry(box: HTMLElement, tournament: Tourney, list: TourneyList, reload: () => unknown) {
  const { kind, me, fee_usd } = tournament;
  const refusal = whyNotEnter(tournament, list);
  const chip = (text: string) => box.append(el('p', 'ctin', text));
  if (me) return chip(`✓ You are in · ${scoreTxt(kind, me.score)}`);
  if (isPaymentPending(tournament))
    return chip("⏳ Your entry is on its way. You don't need to pay again: it counts as soon as it arrives.");
  if (refusal === 'entries_closed') return chip('Entries closed');
  if (refusal === 'no_clan') {
    v3Btn(box, '🛡️ Join a clan to enter', () => showScreen('clan'), 'ghost');
    return;
  }
  if (refusal === 'clan_too_small') {
    chip(`Your clan needs ${counted(list.clan_lacks, 'more member')} before it can fight and win.`);
    v3Btn(box, '🛡️ To your clan', () => showScreen('clan'), 'ghost');
    return;
  }
  if (refusal) {
    chip(cErr(refusal));
    v3Btn(box, '🎢 To your Zire Vivi', () => cgGo('park'), 'ghost');
    return;
  }
  const price = list.fee_korl ? `${pts(list.fee_korl)} $KORL` : `$${fee_usd}`;
  const enter = async (pressed: HTMLButtonElement) => {
    await tnyEnter(tournament, list, pressed);
    reload();
  };
  const row = el('div', 'ctpay');
  v3Btn(row, `🎟️ Enter · ${price}`, enter).disabled = !list.contract;
  if (list.fee_korl) row.append(el('small', null, `about $${fee_usd}`));
  box.append(row);
}
