/*
 * Builds the form for launching an ETF and manages its rows of assets and weights. The rows
 * themselves are the state: the total and the parts to send are both read from their fields.
 * `etfRow` and `etfTot` look elements up in the document, so rows are added when the form is
 * opened, not while it is being built.
 */
import { LIMITS } from '../../../../../records/trading/create.ts';
import { once } from '../../../../core/backend.ts';
import { sfx } from '../../../../core/sounds.ts';
import { v3Btn } from '../../../../panel/kit.ts';
import { $, el } from '../../../../shared/elements.ts';
import { numberIn, takeNumbers } from '../../../../shared/number-input.ts';
import { assetSelect } from '../../desk/ticket/fields.ts';
import { player } from '../../who-plays.ts';
import { newestEtfs } from '../etfs.ts';
import { CX, cxLoad } from '../state.ts';
import { fieldOf, formOf, inputOf } from './form.ts';

/**
 * The weights add up to 100, so the example starts with a complete total.
 */
const first = { NVDA: 40, AVAX: 30, KORL: 30 };
/** Milliseconds for which the success message is shown before the form closes. */
const SUCCESS_MS = 1500;

export function etfForm() {
  const ticker = inputOf('etftk', 'DEGEN10', { maxLength: 9 });
  const name = inputOf('etfname', 'Degen Ten', { maxLength: 40 });
  const rows = el('div');
  rows.id = 'etfrows';
  const foot = el('div', 'cxfoot');
  // At the limit, a press adds nothing.
  v3Btn(foot, '+ Add asset', () => rows.childElementCount < LIMITS.parts && etfRow('AAPL', 10), 'ghost');
  const total = el('small');
  total.id = 'etftot';
  foot.append(total);
  const words = el('div', 'cxpair');
  words.append(fieldOf('Ticker', ticker), fieldOf('Name', name));
  const form = formOf(
    'etfform',
    'New ETF',
    `2 to ${LIMITS.parts} assets · starts at 100 points`,
    [words, rows, foot],
    {
      id: 'etf',
      button: 'Launch ETF',
      wait: 'Launching…',
      otherwise: 'Could not launch right now.',
      full: `You have launched ${LIMITS.etfs} ETFs, which is as many as anybody can.`,
      // Only the ticker and the name are cleared after a success. The rows stay, so the next
      // opening shows the same basket instead of the example.
      async send() {
        const basket = { p_ticker: ticker.value, p_name: name.value, p_parts: partsIn(rows) };
        CX.selE = await once('etf_create', { ...player(), ...basket });
        newestEtfs();
        ticker.value = name.value = '';
        sfx('cash');
        setTimeout(() => (form.hidden = true), SUCCESS_MS);
        cxLoad();
        return 'Your ETF is live! It starts at 100 points.';
      },
    },
  );
  form.hidden = true;
  return form;
}

/** Shows or hides the form. Starts with an example. */
export function openEtfForm() {
  const form = $('etfform');
  if (!form) return;
  form.hidden = !form.hidden;
  // Rows that the player has already edited are kept when the form is closed and opened again.
  if (!$('etfrows')?.childElementCount)
    for (const [symbol, weight] of Object.entries(first)) etfRow(symbol, weight);
}

function etfRow(symbol: string, weight: number) {
  const rows = $('etfrows');
  const row = el('div', 'cxpart cfield');
  const asset = assetSelect('', 'Asset');
  asset.value = symbol;
  // With real prices, some coins aren't traded. The select may already show the first one.
  if (asset.selectedIndex < 0) asset.value = 'TSLA';
  const field = takeNumbers(inputOf('', '', { value: String(weight) }), { most: 100, parts: true });
  field.ariaLabel = 'Weight %';
  field.oninput = etfTot;
  row.append(asset, field);
  const remove = v3Btn(
    row,
    '✕',
    () => {
      // Two rows always remain: with three, a press removes one, and with two it only counts the
      // total again.
      if ((rows?.childElementCount ?? 0) > 2) row.remove();
      etfTot();
    },
    'ghost',
  );
  remove.ariaLabel = 'Remove';
  rows?.append(row);
  // The total is counted from the rows in the document, so the new one must be appended first.
  etfTot();
}

/**
 * Each row has one input, whose parent leads to the select beside it. Weights are sent as entered,
 * not scaled here.
 */
function partsIn(rows: HTMLElement) {
  return [...rows.querySelectorAll('input')].map((field) => ({
    symbol: field.parentElement?.querySelector('select')?.value ?? '',
    weight: numberIn(field),
  }));
}

/**
 * A field without a usable number counts as 0. The sum is rounded before the comparison, so three
 * weights of 33.3 make 99.9, which shows as 100% with the tick.
 */
function etfTot() {
  const fields = [...(document.querySelectorAll<HTMLInputElement>('#etfrows input') ?? [])];
  const total = Math.round(fields.reduce((sum, field) => sum + (numberIn(field) || 0), 0));
  const line = $('etftot');
  if (line) line.textContent = `Total ${total}%${total === 100 ? ' ✓' : ' (weights are scaled to 100%)'}`;
}
