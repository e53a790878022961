import { el } from '../shared/elements.ts';

export interface Question {
  title: string;
  /** What the button for yes says. */
  yes: string;
  /** Accounts to choose from. */
  choices?: string[];
  /** Facts about the payment or the wallet. */
  rows: [label: string, value: string][];
}

let lastQuestion: Promise<unknown> = Promise.resolve();

/** Resolves to the index of the choice, or to -1 if the player declines. Shows one question at a time. */
export function answerTo(question: Question): Promise<number> {
  const answer = lastQuestion.then(() => show(question));
  lastQuestion = answer;
  return answer;
}

function show({ title, yes, choices = [], rows }: Question) {
  const dialog = el('dialog', 'testwallet');
  dialog.ariaLabel = title;
  const form = el('form');
  form.method = 'dialog';
  const choice = el('select');
  choice.ariaLabel = 'Account';
  choice.append(...choices.map((account) => el('option', null, account)));
  const field = el('label', 'cfield');
  field.append(choice);
  const buttons = el('div', 'crow');
  const confirm = el('button', 'btn', yes);
  confirm.value = 'yes';
  buttons.append(el('button', 'btn ghost', 'Reject'), confirm);
  form.append(el('b', 'gold', 'Test wallet · play money'), el('h3', null, title));
  if (choices.length) form.append(field);
  for (const [label, value] of rows) {
    const row = el('div', 'ckv');
    row.append(el('span', null, label), el('b', null, value));
    form.append(row);
  }
  form.append(buttons);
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
