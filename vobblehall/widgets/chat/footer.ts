import { MAX_CHAT_LENGTH } from '../../../records/players/chat.ts';
import { $, el } from '../../shared/elements.ts';
import { sendLines } from '../../shared/send-lines.ts';
import { withX } from '../../shared/x-logo.ts';
import { call } from '../corner/calls.ts';
import { speaker } from './speaker.ts';

const refusals = [
  ['x_only', 'Sign in with X to chat.'],
  ['slow_down', 'Easy, bull. Wait a few seconds.'],
  ['daily_limit', "You reached today's chat limit."],
  ['muted', 'You are muted for today because of reports.'],
  ['note_check', 'No links, contract addresses or "support" talk in the chat.'],
  ['duplicate', 'You just sent that.'],
  ['bad_message', `Write 1 to ${MAX_CHAT_LENGTH} characters.`],
  ['own_message', "You can't report your own message."],
] as const;

export function refusalIn(error: unknown) {
  return refusals.find(([code]) => String(error).includes(code))?.[1] ?? 'Something went wrong. Try again.';
}

let drawnFor: string | undefined;

/** Shows the form, or how to sign in. Keeps an existing form, with its text. */
export function drawFooter(sent: () => void) {
  const footer = $('hcfoot');
  const line = $('hcsub');
  const name = speaker();
  if (!footer || !line || (footer.hasChildNodes() && drawnFor === name)) return;
  drawnFor = name;
  line.textContent = name ? `You chat as ${name}` : 'Only for people signed in with X';
  footer.replaceChildren(...(name ? [form(sent)] : signInHint()));
}

function signInHint() {
  const button = withX(el('button', 'btn', 'Sign in with X to chat'));
  button.onclick = () => (globalThis.korlSignIn ? globalThis.korlSignIn() : location.assign('/vobblehall/'));
  if (!globalThis.korlAcct?.isEmail()) return [button];
  const note = 'The herd chat is for X accounts only, so every bull is a real profile.';
  return [el('small', null, note), button];
}

function form(sent: () => void) {
  const whole = el('form', 'cfield');
  const field = el('input');
  field.maxLength = MAX_CHAT_LENGTH;
  field.placeholder = 'Say something bullish…';
  field.ariaLabel = 'Message';
  field.autocomplete = 'off';
  const button = el('button', 'btn', 'Send');
  // Keeps the phone's keyboard open.
  button.onpointerdown = (event) => event.preventDefault();
  whole.append(field, button);
  const send = async (p_body: string) => {
    say('');
    await call('chat_post', { p_body });
    sent();
  };
  sendLines(whole, field, send, (failure) => say(refusalIn(failure)));
  return whole;
}

export function say(text: string) {
  const line = $('hcmsg');
  if (line) line.textContent = text;
}
