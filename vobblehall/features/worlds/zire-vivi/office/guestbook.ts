import { dayOf } from '../../../../../records/day.ts';
import { parkRules } from '../../../../../records/worlds/zire-vivi/catalogue.ts';
import type { ParkNote, ParkSocial, ParkView } from '../../../../../records/worlds/zire-vivi/park.ts';
import { once, rpc } from '../../../../core/backend.ts';
import { toast } from '../../../../core/message.ts';
import { verified } from '../../../../core/player.ts';
import { sfx } from '../../../../core/sounds.ts';
import { myKey } from '../../../../map/plots/identity.ts';
import { refuse } from '../../../../map/sync/refusing.ts';
import { cachedAnswer } from '../../../../panel/answers.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { kv } from '../../../../panel/label-row.ts';
import { refreshScreen } from '../../../../panel/screens.ts';
import { ask } from '../../../../shared/ask.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { el } from '../../../../shared/elements.ts';
import { fmtDate } from '../../../../shared/format.ts';
import { visitButton } from '../parks.ts';
import { PARK } from '../state.ts';

const social = cachedAnswer('park', () => rpc('empire_park_social', { p_handle: PARK.owner }), {
  fresh: 30_000,
});
let of: string | undefined;

export function showGuestbook(body: HTMLElement, view: ParkView) {
  if (of !== PARK.owner) {
    of = PARK.owner;
    social.set(undefined);
    void social.read();
  }
  const box = v3Box(body, '❤ Likes & guestbook');
  const fill = (social: ParkSocial) => {
    kv(box, 'Likes', social.likes);
    kv(box, 'This week', social.week);
    if (!view.mine) forVisitors(box, view, social);
    showNotes(box, view, social);
    showMostLiked(body, social);
  };
  social.show(box, fill, 'Loading…', 'The guestbook could not be read.');
}

/** Likes since the page was opened. */
const likesGiven = new Set<string>();

/** The key of a like, as players can like each park once a day. */
function likeToday(owner: string) {
  return [myKey(), today(), owner].join(' ');
}

function today() {
  return dayOf(new Date(cityNow()));
}

export function likeButton(parent: HTMLElement, { owner: p_handle }: ParkView, done = '❤', todo = '🤍') {
  const isLiked = likesGiven.has(likeToday(p_handle));
  const like = async (button: HTMLButtonElement) => {
    if (!(await act(button, '❤ Liked!', () => once('empire_park_like', { p_handle })))) return;
    likesGiven.add(likeToday(p_handle));
    refreshScreen('park');
  };
  const button = v3Btn(parent, isLiked ? done : todo, like);
  button.title = isLiked ? 'Liked today' : 'Like this park';
  button.ariaLabel = button.title;
  button.disabled = isLiked;
}

function forVisitors(box: HTMLElement, view: ParkView, { liked, notes }: ParkSocial) {
  const { owner: p_handle } = view;
  if (liked) likesGiven.add(likeToday(p_handle));
  likeButton(box, view, '❤ Liked today', '🤍 Like this park');
  // Players can only write one note a day.
  const isOfToday = ({ handle, at }: ParkNote) =>
    handle.toLowerCase() === myKey() && dayOf(new Date(at)) === today();
  if (notes.some(isOfToday)) return;
  const form = el('form', 'pksign');
  const field = el('label', 'cfield');
  const input = el('input');
  Object.assign(input, {
    placeholder: 'Sign the guestbook…',
    maxLength: parkRules.noteLetters,
    autocomplete: 'off',
  });
  input.ariaLabel = 'Guestbook note';
  const send = el('button', 'btn ghost', 'Sign');
  send.dataset.meant = 'Sign it';
  field.append(input);
  form.append(field, send);
  form.onsubmit = async (event) => {
    event.preventDefault();
    const p_body = input.value.trim();
    if (!p_body) return input.focus();
    const sign = () => once('empire_park_note', { p_handle, p_body });
    if (await act(send, '✍ Signed the guestbook', sign)) input.value = '';
  };
  box.append(form);
}

async function act(button: HTMLButtonElement, success: string, write: () => Promise<unknown>) {
  if (!verified()) {
    refuse('sign_in');
    return false;
  }
  button.disabled = true;
  try {
    await write();
  } catch (error) {
    refuse(error);
    sfx('bear');
    button.disabled = false;
    return false;
  }
  toast(success);
  sfx('cash');
  void social.read();
  return true;
}

function showNotes(box: HTMLElement, { mine }: ParkView, { notes }: ParkSocial) {
  const none = mine
    ? 'No notes yet. Visitors can like your park and sign your guestbook.'
    : 'Be the first to sign.';
  if (!notes.length) return void box.append(el('p', 'cnone', none));
  const list = el('ul', 'pknotes');
  list.append(...notes.map(noteRow));
  box.append(list);
}

function noteRow({ id, handle, at, body, can_del, fee }: ParkNote) {
  const row = el('li');
  const text = el('span', null, body);
  text.translate = false;
  text.dataset.noicon = '';
  row.append(nameLine(handle, fmtDate(at)), text);
  if (can_del) v3Btn(row, '✕', (button) => removeNote(button, id), 'ghost').title = 'Remove this note';
  else if (fee !== null) visitButton(row, '🎢', 'Visit their park', { owner: handle, fee });
  return row;
}

function nameLine(name: string, line: string) {
  const head = el('p');
  const bold = el('b', null, name);
  bold.translate = false;
  head.append(bold, el('small', null, ` · ${line}`));
  return head;
}

async function removeNote(button: HTMLButtonElement, p_id: number) {
  if (await ask({ title: 'Remove this note?', yes: 'Remove' }))
    await act(button, 'Removed', () => once('empire_park_note_del', { p_id }));
}

const MAX_SHOWN = 5;

export function showMostLiked(body: HTMLElement, { top }: ParkSocial) {
  const liked = top.filter(({ likes }) => likes > 0).slice(0, MAX_SHOWN);
  if (!liked.length) return;
  const list = el('ol', 'pknotes');
  for (const [index, { handle, likes, fee }] of liked.entries()) {
    const row = el('li');
    row.append(nameLine(`${index + 1}. ${handle}`, `${likes} ${likes === 1 ? 'like' : 'likes'}`));
    if (handle.toLowerCase() !== myKey()) visitButton(row, '🎢', 'Visit this park', { owner: handle, fee });
    list.append(row);
  }
  v3Box(body, '🏆 Most liked parks this week').append(list);
}
