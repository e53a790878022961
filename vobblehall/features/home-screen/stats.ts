import type { MeRecord } from '../../../records/city.ts';
import { coins } from '../../panel/coins.ts';
import { v3Btn } from '../../panel/kit.ts';
import { showScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { sgn } from '../../shared/format.ts';
import { zezoIntro } from '../guide/intro.ts';
import { buttonRow } from '../land/card.ts';

let isOpen = false;

export function showStats(part: HTMLElement, me: MeRecord) {
  const box = el('details', 'cbox cstats');
  box.open = isOpen;
  box.ontoggle = () => {
    isOpen = box.open;
  };
  box.append(
    el('summary', null, '📊 My stats & latest activity'),
    row('Empire value', coins(me.value)),
    row('Plots', `${me.tiles} / ${me.max_tiles}`),
    row('Earned from rent and trades', signed(me.earned), sgn(me.earned)),
    row('Home comfort', `+${me.comfort / 100}% rent`),
    ...me.ledger.slice(0, 8).map(({ kind, amount }) => row(kind, signed(amount), sgn(amount))),
  );
  part.append(box);
}

export function showHelp(part: HTMLElement) {
  const buttons = buttonRow(part);
  v3Btn(buttons, '❓ How to play', () => showScreen('guide'), 'ghost');
  v3Btn(buttons, '▶ Replay the intro', () => zezoIntro(true), 'ghost');
}

function row(name: string, value: string, classes?: string) {
  const line = el('div', 'ckv');
  line.append(el('span', null, name), el('b', classes, value));
  return line;
}

function signed(amount: number) {
  return `${amount > 0 ? '+' : ''}${coins(amount)}`;
}
