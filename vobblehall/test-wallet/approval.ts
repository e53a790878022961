import type { Description } from '../../contracts/in-words.ts';
import { el } from '../shared/elements.ts';

export interface Question extends Description {
  /** The label of the button that confirms. */
  yes: string;
  /** Selects one of several translations of that label. */
  meant?: string;
  text?: string;
  warning?: string;
  choices?: string[];
  /** The owner, network and balance of the wallet. */
  account: string;
  network: string;
  balance: string;
}

let turn: Promise<unknown> = Promise.resolve();

/** Resolves to the index of the choice, or to -1 if the player declines. Shows one question at a time. */
export function answerTo(question: Question): Promise<number> {
  const mine = turn.then(() => show(question));
  turn = mine;
  return mine;
}

function pair(name: string, value: string) {
  const row = el('div', 'ckv');
  row.append(el('span', null, name), el('b', null, value));
  return row;
}

function show({ title, rows, yes, meant = yes, text, warning, choices = [], ...wallet }: Question) {
  const dialog = el('dialog', 'testwallet');
  dialog.ariaLabel = title;
  const form = el('form');
  form.method = 'dialog';
  const top = el('div', 'ckv');
  top.append(el('b', 'gold', 'Test wallet · play money'), el('span', null, wallet.network));
  const facts = el('div', 'cbox');
  facts.append(
    ...rows.map(([name, value]) => (value.includes('\n') ? el('p', null, value) : pair(name, value))),
  );
  const choice = el('select');
  choice.ariaLabel = 'Account';
  choice.append(...choices.map((account) => el('option', null, account)));
  const field = el('label', 'cfield');
  field.append(choice);
  const buttons = el('div', 'crow');
  const no = el('button', 'btn ghost', 'Reject');
  const confirm = el('button', 'btn', yes);
  confirm.value = 'yes';
  confirm.dataset.meant = meant;
  buttons.append(no, confirm);
  form.append(top, el('h3', null, title));
  if (rows.length) form.append(facts);
  if (text) form.append(el('p', null, text));
  if (warning) form.append(el('p', 'dn', warning));
  if (choices.length) form.append(field);
  form.append(pair(wallet.account, wallet.balance), buttons);
  dialog.append(form);
  document.body.append(dialog);
  dialog.showModal();
  return new Promise<number>((answer) => {
    dialog.onclose = () => {
      dialog.remove();
      answer(dialog.returnValue === 'yes' ? Math.max(0, choice.selectedIndex) : -1);
    };
  });
}
