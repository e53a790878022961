import { EMOTES } from '../../../../records/players/chat.ts';
import { styleOf } from '../../../../records/players/name-styles.ts';
import { rpc } from '../../../core/backend.ts';
import { toast } from '../../../core/message.ts';
import { addBackStep } from '../../../core/overlays.ts';
import { updateHistory } from '../../../core/page/browser-history.ts';
import { handle, verified } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { isVip } from '../../../map/street-life/street-names.ts';
import { refuse } from '../../../map/sync/refusing.ts';
import { worldNow } from '../../../map/worlds.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { showScreen } from '../../../panel/screens.ts';
import { placeChecker } from '../../../panel/where-pressed.ts';
import { el } from '../../../shared/elements.ts';
import { sendLines } from '../../../shared/send-lines.ts';
import { wornBy } from '../looks/looks.ts';
import { openChannel } from '../social/channels.ts';
import { mapChannel } from '../social/map-channel.ts';
import { bubbleShow } from './bubble.ts';
import { emoteShow } from './emote.ts';
import { sendHere } from './feed.ts';
import { lightFx } from './light-fireworks.ts';

export function install() {
  addBackStep('emotes', () => {
    const map = document.querySelector('.cmapw');
    const picker = map?.querySelector('.cpick');
    const button = map?.querySelector<HTMLButtonElement>('#cemote');
    return picker && button ? () => close(picker, button) : undefined;
  });
}

/** Opens the picker, or closes it. */
export function emoPick(map: Element, button: HTMLButtonElement) {
  const existing = map.querySelector('.cpick');
  if (existing) return close(existing, button);
  const picker = el('div', 'cpick');
  picker.role = 'dialog';
  picker.ariaLabel = button.title;
  picker.append(el('p', null, `Everyone on ${worldNow()?.name} sees this`), emotes(), wordsField());
  const buttons = el('div', 'crow');
  const leave = (text: string, go: () => unknown) => {
    const press = () => {
      close(picker, button);
      return go();
    };
    v3Btn(buttons, text, press, 'ghost');
  };
  leave('💬 Open chat', openChat);
  leave('🎆 Fireworks', fireworks);
  picker.append(buttons);
  map.append(picker);
  button.ariaExpanded = 'true';
  closeOnTap(picker, button);
  updateHistory();
}

function close(picker: Element, button: HTMLButtonElement) {
  picker.remove();
  button.ariaExpanded = 'false';
}

function closeOnTap(picker: Element, button: HTMLButtonElement) {
  const field = picker.querySelector('input');
  document.addEventListener('click', function tapped({ target }) {
    if (!picker.isConnected) return document.removeEventListener('click', tapped);
    const isInside = target instanceof Node && (picker.contains(target) || button.contains(target));
    if (!isInside && !field?.value && document.activeElement !== field) close(picker, button);
  });
}

function emotes() {
  const grid = el('div', 'cemotes');
  grid.dataset.noicon = '';
  for (const emote of EMOTES) {
    const button = el('button', null, emote);
    button.type = 'button';
    button.onclick = () => {
      if (!verified()) return refuse('sign_in');
      emoteShow(emote, handle() ?? undefined);
      sendHere('emote', emote).catch((error) => refuse(error));
    };
    grid.append(button);
  }
  return grid;
}

function wordsField() {
  const form = el('form', 'cfield');
  const field = el('input');
  Object.assign(field, { maxLength: 140, autocomplete: 'off', enterKeyHint: 'send', dir: 'auto' });
  field.placeholder = verified() ? 'Say something on this map…' : 'Sign in to talk';
  field.ariaLabel = field.placeholder;
  const button = el('button', 'btn', 'Say');
  field.disabled = !verified();
  button.disabled = field.disabled;
  // Keeps the focus in the field, so that the keyboard stays open.
  button.onpointerdown = (event) => event.preventDefault();
  const send = async (text: string) => {
    await sendHere('msg', text);
    const me = handle() ?? 'You';
    bubbleShow({ h: me, s: { ...styleOf(wornBy(me) ?? {}), v: isVip(me) }, t: text });
  };
  sendLines(form, field, send, (error) => refuse(error));
  form.append(field, button);
  return form;
}

function openChat() {
  openChannel(mapChannel());
  ZEZO.socTab = 'chat';
  showScreen('soc');
}

/** Opens the Shop if the player has no fireworks. */
async function fireworks() {
  const isHere = placeChecker();
  try {
    if (verified() && (await rpc('empire_look_me')).own.includes('fireworks')) return lightFx();
  } catch (error) {
    return refuse(error);
  }
  if (!isHere()) return;
  ZEZO.shopTab = 'fun';
  showScreen('store');
  toast('🎆 Buy a fireworks show in the Shop');
}
