import type { MeRecord } from '../../records/city.ts';
import { START_COINS } from '../../records/empire.ts';
import { signIn } from '../core/identity/sign-in.ts';
import { emailScreen, isByEmail, verified } from '../core/player.ts';
import { slot } from '../core/slot.ts';
import { zezoPanel } from '../map/showing.ts';
import { ZEZO } from '../map/state.ts';
import { isSignInOver, UNREACHABLE, zezoLoad } from '../map/sync/loading.ts';
import { el } from '../shared/elements.ts';
import { pts } from '../shared/format.ts';
import { NOT_BY_EMAIL } from '../shared/sign-in-record.ts';
import { withX } from '../shared/x-logo.ts';
import { cgGoal } from './goal-card.ts';
import { titleOf, v3Box, v3Btn } from './kit.ts';
import { type Screen, showScreen, V3P } from './screens.ts';

/** A screen that needs the player's empire. Guests see an invitation, and others why they have to wait. */
export function ownEmpire(screen: (body: HTMLElement, me: MeRecord) => void): Screen {
  return (body) => {
    if (!verified()) return guestCard(body);
    if (ZEZO.me) return screen(body, ZEZO.me);
    if (ZEZO.meErr) return failureCard(body, ZEZO.meErr);
    body.append(el('p', 'cnone', 'Loading your empire…'));
  };
}

/** Tells a guest who has invited them, and what they get for it. */
export const invitation = slot(() => '');

export function guestCard(body: HTMLElement) {
  const coins = pts(START_COINS);
  const text = `Start with ${coins} free coins. Buy land, build shops and towers, collect rent and grow your empire next to your clan. Sign in with X or an email account to start with ${coins} coins.`;
  const card = v3Box(body, null, 'awning cguest');
  cgGoal(card);
  titleOf(card, 'Build your own empire');
  const byX = withX(el('button', 'btn pill', 'Sign in with X'));
  byX.type = 'button';
  byX.onclick = signIn;
  const others = el('div', 'crow');
  const accounts = globalThis.korlAcct;
  if (accounts) v3Btn(others, 'Email account', () => accounts.open(emailScreen()), 'ghost');
  if (V3P.guide) v3Btn(others, '❓ How to play', () => showScreen('guide'), 'ghost');
  card.append(el('p', null, text));
  if (invitation()) card.append(el('p', null, invitation()));
  card.append(byX, others);
  if (accounts) card.append(el('small', null, NOT_BY_EMAIL));
}

function failureCard(body: HTMLElement, failure: string) {
  const isOver = isSignInOver(failure);
  const message = /"message":"([^"]+)/.exec(failure)?.[1];
  // A proxy answers with markup, or not at all.
  const explanation = message ? `The server said: ${message}` : UNREACHABLE;
  const box = v3Box(body, 'Your empire could not be loaded');
  const row = el('div', 'crow');
  v3Btn(row, 'Try again', async (button) => {
    button.disabled = true;
    ZEZO.at = 0;
    await zezoLoad(true);
    zezoPanel();
  });
  if (isOver) v3Btn(row, 'Sign in again', signInAgain, 'ghost');
  const reason = isOver ? 'Your sign-in has expired. Sign in again to play.' : explanation;
  box.append(el('small', null, reason), row);
}

function signInAgain() {
  const accounts = isByEmail() && globalThis.korlAcct;
  return accounts ? accounts.open('login') : signIn();
}
