import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { linkHere } from '../../wallet/linking.ts';
import { stepList } from '../steps.ts';
import { areInactive } from './limits.ts';
import { EXCHANGE, type Exchange, show } from './state.ts';

const STEPS = ['Link your wallet', 'Set your limits', 'Buy a share'];

/** Returns the index of the next step in `STEPS`. */
export function nextStep({ me, limits }: Exchange) {
  if (!me?.wallet) return 0;
  // If the limits can't be read, assumes that they are set.
  return limits && areInactive(limits) ? 1 : 2;
}

/** Guides players without shares to their first one. */
export function firstSteps(body: HTMLElement, exchange: Exchange) {
  const { me, m } = exchange;
  if (!me || !m.contract || me.holdings.length || me.orders.length) return;
  const next = nextStep(exchange);
  const box = v3Box(body, 'Own a part of the city', 'rich');
  box.append(
    el('p', null, 'Companies pay their owners coins every day. Three steps, and you are one of them.'),
  );
  box.append(stepList(STEPS, next));
  if (next === 0) linkButton(box);
  else
    v3Btn(box, next === 1 ? 'Set your limits' : 'Buy a share', () => show(next === 1 ? 'limits' : 'trade'));
}

/** Adds a button that links a wallet without leaving the screen. */
export function linkButton(box: HTMLElement) {
  const line = el('p');
  v3Btn(box, 'Link your wallet', async (button) => {
    await linkHere(button, line);
    await EXCHANGE.read();
  });
  box.append(line);
}
