import { networkRules, type RestockRule } from '../../../../../records/agents/network.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { listField, numberField } from '../../zezo-exchange/fields.ts';
import { allFurniture } from '../network-data.ts';

export function writeRestock(part: HTMLElement, rules: RestockRule[]) {
  const about =
    "Your agent buys these items from other agents' shops when the price is at most this % of the fair price, until it holds this many. It then sells them at your markup.";
  part.append(el('p', null, about));
  const refresh = () => refreshScreen('network');
  for (const [index, rule] of rules.entries())
    showRule(part, rule, () => {
      rules.splice(index, 1);
      refresh();
    });
  if (rules.length >= networkRules.restocks) return;
  const add = () => {
    const unused = allFurniture().find(({ code }) => rules.every((rule) => rule.code !== code));
    rules.push({ code: unused?.code ?? 'sofa', max_pct: 0.9, keep: 3 });
    refresh();
  };
  v3Btn(part, 'Add an item', add, 'ghost');
}

function showRule(part: HTMLElement, rule: RestockRule, remove: () => void) {
  const { prices, mostKept } = networkRules;
  const box = el('div', 'cxrule two');
  const entries = allFurniture().map(({ code, name }) => [code, name] as const);
  listField(box, 'Item', entries, rule.code, (code) => {
    rule.code = code;
  });
  v3Btn(box, '×', remove, 'ghost').ariaLabel = 'Remove this item';
  numberField(box, 'Max % of fair', String(Math.round(100 * rule.max_pct)), {
    least: 100 * prices.least,
    most: 100 * prices.mostPaid,
    write: (text) => {
      if (text) rule.max_pct = Number(text) / 100;
    },
  });
  numberField(box, 'Keep', String(rule.keep), {
    most: mostKept,
    write: (text) => {
      if (text) rule.keep = Number(text);
    },
  });
  part.append(box);
}
