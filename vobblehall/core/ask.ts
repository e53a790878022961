import { el } from './elements.ts';

interface Question {
  title: string;
  text: string;
  yes: string;
  no: string;
}

/** Asks the player a question; closing it means no. */
export function ask({ title, text, yes, no }: Question) {
  const dialog = el('dialog');
  const form = el('form');
  form.method = 'dialog';
  const answers = el('div', 'crow');
  const [refuse, agree] = [el('button', 'btn ghost', no), el('button', 'btn', yes)];
  agree.value = 'yes';
  answers.append(refuse, agree);
  form.append(el('h3', null, title), el('p', null, text), answers);
  dialog.append(form);
  document.body.append(dialog);
  dialog.showModal();
  return new Promise<boolean>((answer) => {
    dialog.onclose = () => {
      dialog.remove();
      answer(dialog.returnValue === 'yes');
    };
  });
}
