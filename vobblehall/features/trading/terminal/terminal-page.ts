import '../../../../page/look/trading/terminal.css';
import { v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { isImeKey } from '../../../shared/ime-keys.ts';
import { tl } from './output.ts';
import { stepThrough, termRun } from './running.ts';

const CHIPS = 'help,price korl,mood,bell,top,gainers,memes,meme random,news,week,clear'.split(',');
/** Pixels. In narrower windows, an on-screen keyboard would cover half of the terminal. */
const NARROW = 700;

export function showPage() {
  if (!$('tout')) {
    build();
    termHello();
  }
  if (innerWidth > NARROW) $('tmin')?.focus({ preventScroll: true });
}

function termHello() {
  tl('KORL TERMINAL v5.0  ·  Wall Street goes on chain', 'hd');
  tl('Type help for the commands. Prices come from the server, just like on the Dozi Dure.', 'dim');
}

function build() {
  const box = el('div', 'tcon');
  const output = el('div');
  output.id = 'tout';
  output.role = 'log';
  output.tabIndex = 0;
  output.ariaLabel = 'Answers';
  box.append(output, prompt());
  const chips = el('div', 'crow');
  chips.id = 'tchips';
  chips.translate = false;
  for (const text of CHIPS) v3Btn(chips, text, () => termRun(text), 'ghost');
  const about = 'Old school Wall Street, on chain. Type help to see every command.';
  $('terminal')?.append(el('h2', null, 'KORL Terminal'), el('p', 'blead', about), box, chips);
}

function prompt() {
  const form = el('form');
  form.id = 'tin';
  const input = el('input');
  input.id = 'tmin';
  Object.assign(input, { placeholder: 'type a command', autocomplete: 'off', autocapitalize: 'off' });
  Object.assign(input, { spellcheck: false, enterKeyHint: 'go', ariaLabel: 'Command' });
  input.setAttribute('autocorrect', 'off');
  const label = el('label', null, 'KORL>');
  label.append(input);
  form.append(label);
  form.onsubmit = (event) => {
    event.preventDefault();
    void termRun(input.value);
    input.value = '';
  };
  const steps = new Map([
    ['ArrowUp', -1],
    ['ArrowDown', 1],
  ] as const);
  input.onkeydown = (event) => {
    const step = isImeKey(event) ? undefined : steps.get(event.key as 'ArrowUp');
    const line = step && stepThrough(step);
    if (!step) return;
    event.preventDefault();
    if (line !== undefined) input.value = line;
  };
  return form;
}
