import { send } from '../../../core/backend.ts';
import { errText, textOf } from '../../../core/errors.ts';
import { msLoad } from '../../../core/page/page-calls.ts';
import { handle } from '../../../core/player.ts';
import { sfx } from '../../../core/sounds.ts';
import { $, el, say } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { reportInvalidNumber } from '../../../shared/number-input.ts';
import { needName } from '../need-name.ts';
import { sender } from '../who-plays.ts';
import { showPoints } from './card-parts.ts';
import { countIncomplete, DRAFTS, priceIn, ready, TOP } from './draft.ts';
import { factorNow } from './status.ts';
import { readWeek, takesPicks, WEEK } from './week.ts';

/** Milliseconds for which the result is shown. */
const MESSAGE_MS = 7000;
let quiet: ReturnType<typeof setTimeout>;
let isSending = false;

/** The bar to send all drafts. Hidden if there is nothing to send or show. */
export function submitBar() {
  const bar = el('div', 'cbox');
  bar.id = 'submitbar';
  bar.hidden = true;
  const line = el('p');
  line.id = 'pickcount';
  const message = el('p');
  message.id = 'submsg';
  message.role = 'status';
  const button = el('button', 'btn', 'Lock in my predictions');
  button.id = 'submit';
  button.type = 'button';
  button.onclick = lockIn;
  const words = el('div');
  words.append(line, message);
  bar.append(words, button);
  return bar;
}

/** Call this after each change of a draft. */
export function changed() {
  count();
  showPoints(factorNow());
}

export function count() {
  const [bar, button] = [$('submitbar'), $<HTMLButtonElement>('submit')];
  if (!bar || !button) return;
  const [whole, parts] = [ready().length, countIncomplete()];
  bar.hidden = !(takesPicks() && whole + parts) && !$('submsg')?.textContent;
  const missing = parts ? ` · ${parts} ${parts === 1 ? 'needs' : 'need'} a side and a close price` : '';
  say($('pickcount'), `${counted(whole, 'pick')} ready${missing}`);
  button.disabled = !whole || isSending;
}

function showMessage(text: string, classes: 'up' | 'dn' | '' = '') {
  clearTimeout(quiet);
  say($('submsg'), text, classes);
  count();
}

async function lockIn() {
  if (!needName($('submsg'))) return count();
  if (reportInvalidNumber($('stocks'))) return;
  const symbols = ready();
  const wrong = symbols.find((symbol) => {
    const { high, low } = pricesOf(symbol);
    return high && low && high < low;
  });
  if (wrong) return showMessage(`${wrong}: week high must be above week low.`, 'dn');
  if (!symbols.length) return;
  isSending = true;
  showMessage('Locking in…');
  const failed: string[] = [];
  let reason = '';
  for (const symbol of symbols) {
    try {
      await send('vobble_predictions', pickOf(symbol), 'return=minimal');
      DRAFTS.delete(symbol);
    } catch (error) {
      const isKnown = /duplicate|unique|23505/.test(textOf(error));
      failed.push(isKnown ? `${symbol} (already picked)` : symbol);
      if (isKnown) DRAFTS.delete(symbol);
      else reason ||= errText(error);
    }
  }
  const saved = symbols.length - failed.length;
  const done = saved ? `${saved} prediction${saved > 1 ? 's' : ''} locked in as ${handle()}. ` : '';
  const missing = failed.length ? reason || `Not saved: ${failed.join(', ')}` : '';
  if (saved) sfx('cash');
  await readWeek();
  isSending = false;
  showMessage(done + missing, missing ? 'dn' : 'up');
  quiet = setTimeout(showMessage, MESSAGE_MS, '');
  msLoad();
}

function pricesOf(symbol: string) {
  const { target = '', high = '', low = '' } = DRAFTS.get(symbol) ?? {};
  return { target: priceIn(target), high: priceIn(high), low: priceIn(low) };
}

function pickOf(symbol: string) {
  const { target, high, low } = pricesOf(symbol);
  const { direction, leverage } = DRAFTS.get(symbol) ?? {};
  return {
    ...sender(),
    round_id: WEEK.round?.id,
    symbol,
    direction,
    leverage,
    target,
    high_target: high,
    low_target: low,
    top_pick: TOP.symbol === symbol,
  };
}
