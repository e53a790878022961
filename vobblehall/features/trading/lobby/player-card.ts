import { START } from '../../../../records/trading/desk.ts';
import { avaEl } from '../../../core/identity/avatar.ts';
import { showProfile } from '../../../core/identity/profile.ts';
import { signIn } from '../../../core/identity/sign-in.ts';
import { AUTH, handle, isX, signOut, verified } from '../../../core/player.ts';
import { barOf, v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { pct, pts, sgn } from '../../../shared/format.ts';
import { ofPrizes } from '../../../shared/real.ts';
import { withX } from '../../../shared/x-logo.ts';
import { D } from '../desk/account.ts';
import { dRankOf } from '../desk/ranks.ts';
import { PICKS } from '../picks.ts';
import { setIf } from '../set-if.ts';

/** The player's rank and results. For players without a name, ways to get one. */
export function homePlayer() {
  const name = handle();
  const { value = START, week_pct = 0, total_pct = 0 } = D.acct ?? {};
  const level = globalThis.KORL_LEVEL ?? 1;
  const state = [name, value, week_pct, total_pct, PICKS, level, AUTH?.kind, AUTH?.avatar];
  setIf($('hplayer'), state, () => {
    if (!name) return newcomer();
    return [person(name, value, level), figures(value, week_pct, total_pct), nextRank(value)];
  });
}

function newcomer() {
  const title = el('h3', null, 'Your trader card ');
  title.append(el('i', 'lbtag', 'Free'));
  const text = `Pick a name and start playing in seconds. Guests can play everything${ofPrizes('; sign in with X to win the weekly AVAX prizes')}.`;
  const buttons = el('div', 'crow');
  withX(v3Btn(buttons, 'Sign in with X', signIn));
  v3Btn(buttons, 'Play as a guest', pickName, 'ghost');
  if (globalThis.korlAcct) v3Btn(buttons, 'Email account', () => globalThis.korlAcct?.open('login'), 'ghost');
  return [title, el('p', null, text), buttons];
}

function pickName() {
  $('idbar')?.showPopover();
  $('handle')?.focus();
}

function person(name: string, value: number, level: number) {
  const row = el('header', 'lbwho');
  const rank = dRankOf(value);
  const ring = el('span', 'lbring');
  ring.style.setProperty('--done', `${rank.percent}%`);
  ring.append(avaEl(name, AUTH?.avatar), el('i', 'lbtag', `Lv ${level}`));
  const words = el('div');
  words.append(el('b', null, isX() ? `${name} ✓` : name), el('small', null, `🏅 ${rank.name}`));
  const buttons = el('div', 'crow');
  v3Btn(buttons, 'Profile', () => showProfile(name), 'ghost');
  if (verified()) v3Btn(buttons, 'Log out', () => signOut(), 'ghost');
  else v3Btn(buttons, 'Change name', pickName, 'ghost');
  row.append(ring, words, buttons);
  return row;
}

function figures(value: number, week: number, total: number) {
  const grid = el('div', 'lbfigures');
  const add = (label: string, text: string, classes = '') => {
    const figure = el('p');
    figure.append(el('small', null, label), el('b', classes, text));
    grid.append(figure);
  };
  add('Portfolio', pts(value));
  add('This week', pct(week), sgn(week));
  add('Picks', PICKS.stocks ? `${PICKS.made} / ${PICKS.stocks}` : String(PICKS.made));
  add('All time', pct(total, 1), sgn(total));
  return grid;
}

function nextRank(value: number) {
  const { next, percent } = dRankOf(value);
  const part = el('div', 'lbnext');
  const text = next
    ? `Next desk rank: ${next.name} at ${pts(next.from)} points`
    : 'Top desk rank reached. Respect.';
  part.append(el('small', null, text), barOf(percent, 100));
  return part;
}
