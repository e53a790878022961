import { exchangeRules, type TradingRule } from '../../../../records/agents/zezo-exchange.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { listField, numberField } from './fields.ts';

/** Shows the editor for trading rules. `rebuild` shows the changed rules. */
export function writeRules(box: HTMLElement, rules: TradingRule[], codes: string[], rebuild: () => void) {
  for (const [index, rule] of rules.entries())
    showRule(box, rule, codes, () => {
      rules.splice(index, 1);
      rebuild();
    });
  if (rules.length >= exchangeRules.rules) return;
  const add = () => {
    const unused = codes.find((code) => rules.every((rule) => rule.code !== code));
    rules.push({ code: unused ?? codes[0] ?? '', buy_below: null, sell_above: null, max_shares: 10 });
    rebuild();
  };
  v3Btn(box, 'Add a rule', add, rules.length ? 'ghost' : undefined);
}

/** Drops rules without a company or a price. */
export function completeRules(rules: TradingRule[]) {
  return rules.filter(({ code, buy_below, sell_above }) => code && (buy_below || sell_above));
}

function priceIn(text: string) {
  return Number(text) || null;
}

function showRule(box: HTMLElement, rule: TradingRule, codes: string[], remove: () => void) {
  const part = el('div', 'cxrule');
  if (!rule.code) rule.code = codes[0] ?? '';
  const entries = codes.map((code) => [code, code] as const);
  listField(part, 'Company', entries, rule.code, (code) => {
    rule.code = code;
  });
  v3Btn(part, '×', remove, 'ghost').ariaLabel = 'Remove this rule';
  numberField(part, 'Buy at or below', String(rule.buy_below ?? ''), {
    placeholder: '-',
    empty: 0,
    parts: true,
    write: (text) => {
      rule.buy_below = priceIn(text);
    },
  });
  numberField(part, 'Sell at or above', String(rule.sell_above ?? ''), {
    placeholder: '-',
    empty: 0,
    parts: true,
    write: (text) => {
      rule.sell_above = priceIn(text);
    },
  });
  numberField(part, 'Max shares', String(rule.max_shares), {
    placeholder: '0',
    least: 0,
    most: exchangeRules.shares,
    write: (text) => {
      if (text) rule.max_shares = Number(text);
    },
  });
  box.append(part);
}
