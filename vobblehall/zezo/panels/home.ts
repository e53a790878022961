/*
 * Fills the home screen with columns for balance, level and waiting rent, and registers it as
 * V3P.emp through ownEmpire. The rent column holds the button that starts collecting.
 */
import type { MeRecord } from '../../../records/city.ts';
import { confetti } from '../../core/confetti.ts';
import { el } from '../../core/elements.ts';
import { slot } from '../../core/slot.ts';
import { zezoAct } from '../engine/actions.ts';
import { coins } from '../engine/coins.ts';
import { v3Box, v3Btn } from './kit.ts';
import { ownEmpire } from './own-empire.ts';
import { V3P } from './screens.ts';

/** Home: what the player has, and the rent that waits. */
export const cgHome = slot((body: HTMLElement, me: MeRecord) => {
  const box = v3Box(body, null, 'awning chero');
  const isPoor = me.balance < 0;
  column(box, 'Zezo coins').append(el('b', isPoor ? 'dn' : 'gold', coins(me.balance)));
  column(box, 'Empire level').append(el('b', null, `Lv ${me.level}`));
  const collect = v3Btn(column(box, 'Rent waiting'), `${coins(me.pending)} · Collect`, collectRent, 'coin');
  // A balance of 0 still allows collecting, -1 doesn't; pending rent of 0.9 is too little.
  collect.disabled = isPoor || me.pending < 1;
});

export function install() {
  V3P.emp = ownEmpire((body, me) => cgHome(body, me));
}

/**
 * Adds the column to the box before returning it, so columns stand in call order and the caller
 * appends the value below the name.
 */
function column(box: HTMLElement, name: string) {
  const made = el('div');
  made.append(el('small', null, name));
  box.append(made);
  return made;
}

async function collectRent(button: HTMLButtonElement) {
  const said = ({ amount }: { amount: number }) => `🏦 +${coins(amount)} rent collected`;
  if (await zezoAct('empire_collect', {}, said, button)) confetti();
}
