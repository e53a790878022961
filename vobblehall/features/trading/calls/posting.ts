import { MAX_CHAT_LINES } from '../../../../records/players/chat.ts';
import { BAD } from '../../../../records/scams.ts';
import { CALL_RATE_LIMIT, MAX_NOTE_LENGTH } from '../../../../records/trading/calls.ts';
import { send } from '../../../core/backend.ts';
import { ERR, errText, findMessage, textOf } from '../../../core/errors.ts';
import { sfx } from '../../../core/sounds.ts';
import { $, say } from '../../../shared/elements.ts';
import { numberIn, reportInvalidNumber } from '../../../shared/number-input.ts';
import { needName } from '../need-name.ts';
import { showAndScroll } from '../say-in-sight.ts';
import { sender } from '../who-plays.ts';
import { chosenCall, priceNow } from './choice.ts';
import { drop, drUpload, hasDrawing } from './drawing/attached.ts';
import { showNewest } from './feed.ts';

/** Other games use the same codes with other texts. */
const BSERR = {
  slow_down: `Easy, bull. Wait ${CALL_RATE_LIMIT.minutesBetween} minutes between calls.`,
  target_side: "A bullish target lies above today's price, a bearish one below it.",
  bad_message: `Your thoughts have room for ${MAX_NOTE_LENGTH} characters in ${MAX_CHAT_LINES} lines.`,
};

export async function post() {
  const [message, button] = [$('bsmsg'), $<HTMLButtonElement>('bspost')];
  const [field, text] = [$<HTMLInputElement>('bstarget'), $<HTMLTextAreaElement>('bsnote')];
  if (!field || !text || !button || !needName(message) || reportInvalidNumber(field)) return;
  const target = numberIn(field);
  const note = text.value.trim();
  const wrong = whatIsWrong(target, note);
  if (wrong) return showAndScroll(message, wrong, 'dn');
  const call = {
    symbol: chosenCall.sym,
    direction: chosenCall.dir,
    target,
    timeframe: chosenCall.tf,
    note: note || null,
  };
  button.disabled = true;
  say(message, 'Posting…');
  try {
    const isDrawn = hasDrawing();
    const image_path = isDrawn ? await drUpload() : null;
    await send('brainstorm_ideas', { ...sender(), ...call, image_path }, 'return=minimal');
    if (isDrawn) drop();
    field.value = text.value = '';
    text.dispatchEvent(new Event('input'));
    say(message, 'Your call is live!', 'up');
    sfx('cash');
    showNewest();
  } catch (error) {
    // The answer was lost, so the player can check whether the call was posted.
    if (textOf(error) === 'maybe_done') showNewest();
    const otherwise = 'Could not post right now. Try again later.';
    showAndScroll(message, findMessage(BSERR, error) ?? errText(error, otherwise), 'dn');
  }
  button.disabled = false;
}

function whatIsWrong(target: number, note: string) {
  if (!target) return 'Add your target price.';
  const price = priceNow(chosenCall.sym);
  if (price && chosenCall.dir !== (target > price ? 'bull' : 'bear')) return BSERR.target_side;
  return BAD.test(note) ? ERR.note_check : '';
}
