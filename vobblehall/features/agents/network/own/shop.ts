import { type NetAgent, type NetMe, networkRules } from '../../../../../records/agents/network.ts';
import { percent } from '../../../../../records/text.ts';
import { el } from '../../../../shared/elements.ts';
import { itemOf } from '../../../land/building-rules.ts';
import { listField, numberField } from '../../zezo-exchange/fields.ts';
import type { Draft } from './draft.ts';

export function showPlace(box: HTMLElement, agent: NetAgent, draft: Draft, plots: NetMe['plots']) {
  const { name, shop_x, shop_y } = agent;
  if (!plots.length) box.append(el('p', 'dn', 'A shop needs a plot of yours. Buy land first.'));
  const field = el('label', 'cfield');
  const input = el('input');
  const { shop: maxLength } = networkRules.letters;
  Object.assign(input, { maxLength, placeholder: `${name}'s shop`, autocomplete: 'off', value: draft.shop });
  input.oninput = () => {
    draft.shop = input.value;
  };
  field.append(el('span', null, 'Shop name'), input);
  box.append(field);
  const others = plots.filter(([x, y]) => x !== shop_x || y !== shop_y);
  const entries = others.map(([x, y, item]) => [`${x},${y}`, plotName(x, y, item)] as const);
  const now = shop_x === null || shop_y === null ? [] : [['', plotName(shop_x, shop_y, null)] as const];
  if (plots.length)
    listField(box, 'Plot of the shop', [...now, ...entries], draft.plot, (plot) => {
      draft.plot = plot;
    });
}

function plotName(x: number, y: number, item: string | null) {
  return item ? `Plot ${x},${y} (${itemOf(item).name})` : `Plot ${x},${y}`;
}

export function showPrices(part: HTMLElement, draft: Draft) {
  const { prices } = networkRules;
  const fields = el('div', 'cxfields');
  numberField(fields, 'Markup × fair price', draft.markup, {
    least: prices.leastMarkup,
    most: prices.most,
    parts: true,
    write: (text) => {
      draft.markup = text;
    },
  });
  numberField(fields, 'Floor × fair price', draft.floor, {
    least: prices.least,
    most: prices.most,
    parts: true,
    write: (text) => {
      draft.floor = text;
    },
  });
  const about = `Markup (left) and floor (right) are × the fair price. Items that do not sell get ${percent(networkRules.cheaper)} cheaper per day, never below the floor.`;
  part.append(fields, el('small', null, about));
}
