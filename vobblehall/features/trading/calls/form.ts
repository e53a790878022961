import { BAD } from '../../../../records/scams.ts';
import { MAX_NOTE_LENGTH, TF, type Timeframe } from '../../../../records/trading/calls.ts';
import { ERR } from '../../../core/errors.ts';
import { ASSETS } from '../../../core/page/prices.ts';
import { whenCalled } from '../../../core/parts.ts';
import { choiceOf, v3Btn } from '../../../panel/kit.ts';
import { $, el, say } from '../../../shared/elements.ts';
import { usd } from '../../../shared/format.ts';
import { takeNumbers } from '../../../shared/number-input.ts';
import { localNumbers } from '../../../shared/numbers.ts';
import { choose } from './chart.ts';
import { chosenCall, nameOf, priceNow } from './choice.ts';
import { post } from './posting.ts';

const drOpen = whenCalled(() => import('./drawing/window.ts'), 'drOpen');

const sides = [
  ['bull', 'Bullish'],
  ['bear', 'Bearish'],
] as const;
const times: [Timeframe, string][] = [
  ['24h', '24h'],
  ['1w', '1 wk'],
  ['1m', '1 mo'],
  ['3m', '3 mo'],
];

export function formPanel() {
  const panel = el('section', 'cbox');
  panel.id = 'bsbox';
  const title = el('h3', null, 'Share a call ');
  const author = el('small');
  author.id = 'bsas';
  title.append(author);
  const form = el('form');
  form.id = 'bsform';
  form.autocomplete = 'off';
  form.append(
    assetField(),
    sideChoice(),
    targetField(),
    timeChoice(),
    noteField(),
    drawingRow(),
    postButton(),
  );
  const message = el('p');
  message.id = 'bsmsg';
  message.role = 'status';
  form.append(message);
  form.onsubmit = (event) => {
    event.preventDefault();
    void post();
  };
  panel.append(title, form);
  return panel;
}

export function showPrice() {
  const price = priceNow(chosenCall.sym);
  const line = $('bsnow');
  if (price) line?.replaceChildren('Price now: ', el('b', null, usd(price)), ' · saved with your call');
  else line?.replaceChildren('The price at the moment you post is saved with your call.');
}

function field(text: string, input: HTMLElement) {
  const row = el('label', 'cfield');
  row.append(el('span', null, text), input);
  return row;
}

function assetField() {
  const part = el('div', 'bspart');
  const select = el('select');
  select.id = 'bssym';
  for (const asset of ASSETS) {
    const option = el('option', null, nameOf(asset));
    option.value = asset.symbol;
    select.append(option);
  }
  select.value = chosenCall.sym;
  select.onchange = () => choose(select.value);
  const now = el('small');
  now.id = 'bsnow';
  part.append(field('Chart', select), now);
  return part;
}

function sideChoice() {
  const choice = choiceOf('Direction', sides, chosenCall.dir, (dir) => {
    chosenCall.dir = dir;
    choice.dataset.dir = dir;
  });
  choice.id = 'bsdir';
  choice.dataset.dir = chosenCall.dir;
  return choice;
}

function targetField() {
  const part = el('div', 'bspart');
  const input = takeNumbers(el('input'), { empty: 0, parts: true });
  Object.assign(input, { id: 'bstarget', placeholder: localNumbers('e.g. 45.00') });
  part.append(field('Target $', input));
  return part;
}

function timeChoice() {
  const part = el('div', 'bspart');
  const choice = choiceOf('Timeframe', times, chosenCall.tf, (tf) => {
    chosenCall.tf = tf;
  });
  for (const [index, button] of [...choice.querySelectorAll('button')].entries())
    button.title = TF[times[index]?.[0] ?? '1w'];
  part.append(el('span', 'bslabel', 'Timeframe'), choice);
  return part;
}

function noteField() {
  const note = el('textarea');
  const count = el('small', null, `0/${MAX_NOTE_LENGTH}`);
  count.id = 'bscount';
  Object.assign(note, {
    id: 'bsnote',
    maxLength: MAX_NOTE_LENGTH,
    rows: 3,
    placeholder: 'e.g. Breakout above the 50 MA, next stop $45. Invalidation below $38.',
    oninput() {
      count.textContent = `${note.value.length}/${MAX_NOTE_LENGTH}`;
      say($('bsmsg'), BAD.test(note.value) ? ERR.note_check : '', 'dn');
    },
  });
  const row = field('Your thoughts ', note);
  row.firstElementChild?.append(count);
  return row;
}

function drawingRow() {
  const part = el('div', 'bspart');
  v3Btn(part, '✏️ Draw on the chart', () => drOpen(chosenCall.sym), 'ghost');
  const attached = el('p');
  attached.id = 'bsdrawn';
  part.append(attached);
  return part;
}

function postButton() {
  const button = el('button', 'btn', 'Post my call');
  button.id = 'bspost';
  return button;
}
