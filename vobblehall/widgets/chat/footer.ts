import { $, el } from '../../shared/elements.ts';
import { withX } from '../../shared/x-logo.ts';
import { call } from '../corner/calls.ts';
import { speaker } from './speaker.ts';

/** What the backend refuses a message with, and what its writer reads then. */
const refusals = [
  ['x_only', 'Sign in with X to chat.'],
  ['slow_down', 'Easy, bull. Wait a few seconds.'],
  ['daily_limit', "You reached today's chat limit."],
  ['muted', 'You are muted for today because of reports.'],
  ['note_check', 'No links, contract addresses or "support" talk in the chat.'],
  ['duplicate', 'You just sent that.'],
  ['bad_message', 'Write 1 to 280 characters.'],
  ['own_message', "You can't report your own message."],
] as const;

export function refusalIn(error: unknown) {
  return refusals.find(([code]) => String(error).includes(code))?.[1] ?? 'Something went wrong. Try again.';
}

/** For whom the footer is drawn. */
let drawnFor: string | undefined;

/** Draws the form to write in, or the way to it; one that is there already stays, with what was typed. */
export function drawFooter(sent: () => void) {
  const footer = $('hcfoot');
  const line = $('hcsub');
  const name = speaker();
  if (!footer || !line || (footer.hasChildNodes() && drawnFor === name)) return;
  drawnFor = name;
  line.textContent = name ? `You chat as ${name}` : 'Only for people signed in with X';
  footer.replaceChildren(...(name ? [form(sent)] : wayIn()));
}

function wayIn() {
  const button = withX(el('button', 'btn', 'Sign in with X to chat'));
  button.onclick = () => (globalThis.korlSignIn ? globalThis.korlSignIn() : location.assign('/vobblehall/'));
  if (!globalThis.korlAcct?.isEmail()) return [button];
  const note = 'The herd chat is for X accounts only, so every bull is a real profile.';
  return [el('small', null, note), button];
}

function form(sent: () => void) {
  const whole = el('form', 'cfield');
  const field = el('input');
  field.maxLength = 280;
  field.placeholder = 'Say something bullish…';
  field.ariaLabel = 'Message';
  field.autocomplete = 'off';
  const button = el('button', 'btn', 'Send');
  whole.append(field, button);
  whole.onsubmit = async (event) => {
    event.preventDefault();
    const text = field.value.trim();
    if (!text) return;
    button.disabled = true;
    say('');
    try {
      await call('chat_post', { p_body: text });
      field.value = '';
      sent();
    } catch (failure) {
      say(refusalIn(failure));
    }
    button.disabled = false;
    field.focus();
  };
  return whole;
}

function say(text: string) {
  const line = $('hcmsg');
  if (line) line.textContent = text;
}
