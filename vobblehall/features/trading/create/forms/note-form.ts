/*
 * Builds the form for an analyst note and keeps a hint with the current price and the targets that
 * are far enough from it. The rating and the time frame are kept in `CX`, while the asset, target
 * and thesis are read from their fields. Each change of asset, rating or time frame runs `anaPx`,
 * which writes the hint into the form's heading.
 */
import { percent } from '../../../../../records/text.ts';
import { TF } from '../../../../../records/trading/calls.ts';
import { HOLD_WITHIN, leastAim, NOTE_POINTS } from '../../../../../records/trading/create.ts';
import { get, once } from '../../../../core/backend.ts';
import { choiceOf } from '../../../../panel/kit.ts';
import { $, el, say } from '../../../../shared/elements.ts';
import { usd } from '../../../../shared/format.ts';
import { numberIn, takeNumbers } from '../../../../shared/number-input.ts';
import { assetSelect } from '../../desk/ticket/fields.ts';
import { deskPrice } from '../../prices.ts';
import { player } from '../../who-plays.ts';
import { CX, cxLoad } from '../state.ts';
import { fieldOf, formOf, inputOf, textOfLines } from './form.ts';

const ratings = [
  ['buy', 'Buy'],
  ['hold', 'Hold'],
  ['sell', 'Sell'],
] as const;
const times = [
  ['1w', TF['1w']],
  ['1m', TF['1m']],
  ['3m', TF['3m']],
] as const;
const SCORE = `Target reached = +${NOTE_POINTS.target}. Buy that ends higher or Sell that ends lower = +${NOTE_POINTS.hit}. Hold within ${percent(HOLD_WITHIN)} = +${NOTE_POINTS.hit}.`;

/** Typical yearly movements by asset. */
let swings = new Map<string, number>();

export function noteForm() {
  const asset = assetSelect('anasym', 'Stock or coin');
  asset.value = 'AVAX';
  asset.onchange = anaPx;
  const target = takeNumbers(inputOf('anatgt', ''), { empty: 0, parts: true });
  const rating = choiceOf('Rating', ratings, CX.rat, (rat) => {
    // The hint depends on the rating, so it is stored before `anaPx` runs.
    CX.rat = rat;
    anaPx();
  });
  rating.id = 'anarat';
  const horizon = choiceOf('For how long', times, CX.hz, (hz) => {
    CX.hz = hz;
    anaPx();
  });
  horizon.id = 'anahz';
  const thesis = textOfLines(
    'ananote',
    'Your thesis',
    'Earnings beat, the 50 day line holds. Target in reach.',
    280,
  );
  const pair = el('div', 'cxpair');
  pair.append(fieldOf('Stock or coin', asset), fieldOf('Price target $', target));
  const parts = [pair, rating, horizon, thesis.row];
  const form = formOf('anaform', 'Write an analyst note', '', parts, {
    id: 'ana',
    button: 'Publish my note',
    otherwise: 'Could not publish right now.',
    // A target of 0 counts as missing, like an empty field.
    missing: () => (numberIn(target) ? undefined : 'Add your price target.'),
    async send() {
      const p_target = numberIn(target);
      const chosen = { p_symbol: asset.value, p_rating: CX.rat, p_horizon: CX.hz };
      await once('analyst_post', { ...player(), ...chosen, p_target, p_note: thesis.area.value });
      // Reached only after a successful request, so a failure keeps the thesis and the target. The
      // asset, rating and time frame stay for the next note.
      thesis.clear();
      target.value = '';
      cxLoad();
      return 'Your note is published. The site checks it automatically.';
    },
  });
  // The empty note in the heading becomes the place for the hint, which `anaPx` finds by this id.
  form.querySelector('h3 small')?.setAttribute('id', 'anapx');
  form.append(el('small', null, SCORE));
  return form;
}

/** Shows the price of the selected asset, and the minimum distance of a target. */
export async function anaPx() {
  // The movements are loaded once. A failure leaves the map empty, so the next call tries again,
  // and meanwhile the hint does without them.
  if (!swings.size) {
    const rows = await get<{ symbol: string; swing: number }[]>('asset_swings?select=*').catch(() => []);
    swings = new Map(rows.map(({ symbol, swing }) => [symbol, swing]));
  }
  // Read after the wait, so the hint belongs to the asset that is selected by then.
  const symbol = $<HTMLSelectElement>('anasym')?.value ?? '';
  const price = deskPrice(symbol)?.price;
  say($('anapx'), price ? `now ${usd(price)}${aims(price, leastAim(swings.get(symbol) ?? 0, CX.hz))}` : '');
}

/**
 * `part` is a fraction of the price. At a price of 200 and a part of 0.05, Buy needs 210 or more,
 * Sell 190 or less, and Hold accepts either. With a part of 0, the hint shows just the price.
 */
function aims(price: number, part: number) {
  if (!part) return '';
  const [above, below] = [`${usd(price * (1 + part))} or more`, `${usd(price * (1 - part))} or less`];
  return ` · aim at ${{ buy: above, sell: below, hold: `${above}, or ${below}` }[CX.rat]}`;
}
