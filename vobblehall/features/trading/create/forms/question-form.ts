/*
 * Builds the form for a question about a closing price and keeps its days and example price up to
 * date. The direction is kept in `CX`, the rest in the fields. `offerDays` and `showPrice` find
 * the fields by id, so they have an effect only once the form is in the document, and `offerDays`
 * has to run before a day can be chosen.
 */
import { LIMITS } from '../../../../../records/trading/create.ts';
import { once } from '../../../../core/backend.ts';
import { choiceOf } from '../../../../panel/kit.ts';
import { $, el } from '../../../../shared/elements.ts';
import { numberIn, setText, takeNumbers } from '../../../../shared/number-input.ts';
import { localNumbers } from '../../../../shared/numbers.ts';
import { assetSelect } from '../../desk/ticket/fields.ts';
import { WIN_LIMIT_TEXT } from '../../points.ts';
import { deskPrice } from '../../prices.ts';
import { player } from '../../who-plays.ts';
import { nyDays } from '../question-text.ts';
import { CX, cxLoad } from '../state.ts';
import { formOf, inputOf } from './form.ts';

const directions = [
  ['above', 'above'],
  ['below', 'below'],
] as const;
const RULES =
  'Closes at the closing bell (16:00 New York). Votes lock one hour before. Winners share the points of the other side.';

/** The form for a question about a price, as a sentence with gaps. */
export function questionForm() {
  const asset = assetSelect('qsym', 'Stock or coin');
  asset.value = 'AAPL';
  const level = takeNumbers(inputOf('qlevel', ''), { empty: 0, parts: true });
  level.ariaLabel = 'Price in dollars';
  const day = el('select');
  Object.assign(day, { id: 'qday', ariaLabel: 'Day' });
  // A level typed for one asset makes no sense for another, so it is cleared before the new price
  // is suggested.
  asset.onchange = () => {
    setText(level, '');
    showPrice();
  };
  const direction = choiceOf('Above or below', directions, CX.qd, (dir) => (CX.qd = dir));
  direction.id = 'qdir';
  const sentence = el('div', 'cxask cfield');
  sentence.append('Will', asset, 'close', direction, '$', level, 'on', day, '?');
  const form = formOf('qform', 'Ask the herd', '', [sentence], {
    id: 'q',
    button: 'Ask the question',
    otherwise: 'Could not ask right now.',
    full: `You have ${LIMITS.openQuestions} open questions. Ask again once one is answered.`,
    // A level of 0 counts as missing.
    missing: () => (numberIn(level) ? undefined : 'Add the price level.'),
    async send() {
      const p_level = numberIn(level);
      await once('q_create', { ...player(), p_symbol: asset.value, p_dir: CX.qd, p_level, p_day: day.value });
      // Cleared only after a success. The asset, direction and day stay for another question.
      level.value = '';
      cxLoad();
      return 'Your question is live!';
    },
  });
  form.append(el('small', null, `${RULES} ${WIN_LIMIT_TEXT}`));
  return form;
}

/** Updates the selectable days, as the page may have been open for long. */
export function offerDays() {
  const select = $<HTMLSelectElement>('qday');
  if (!select) return;
  // Has to be read before the options are replaced, which drops the selection.
  const chosen = select.value;
  const days = nyDays();
  select.replaceChildren(...days.map(([day, text]) => new Option(text, day)));
  // If the chosen day is no longer offered, the select stays on its first option.
  if (days.some(([day]) => day === chosen)) select.value = chosen;
  showPrice();
}

function showPrice() {
  const [asset, level] = [$<HTMLSelectElement>('qsym'), $<HTMLInputElement>('qlevel')];
  const price = deskPrice(asset?.value ?? '')?.price;
  // Four significant digits are enough for a suggestion: 187.456 becomes 187.5. For 12345.6,
  // `toPrecision` gives 1.235e+4, which `Number` turns into 12350. As this is just the
  // placeholder, a typed level isn't touched.
  if (level) level.placeholder = price ? localNumbers(String(Number(price.toPrecision(4)))) : '';
}
