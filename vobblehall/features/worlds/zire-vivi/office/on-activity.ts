import type { ParkNote, ParkSocial } from '../../../../../records/worlds/zire-vivi/park.ts';
import { rpc } from '../../../../core/backend.ts';
import { avaEl } from '../../../../core/identity/avatar.ts';
import { v5ShowProfile } from '../../../../map/showing.ts';
import { cachedAnswer } from '../../../../panel/answers.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { kv } from '../../../../panel/label-row.ts';
import { el } from '../../../../shared/elements.ts';
import { fmtDate } from '../../../../shared/format.ts';
import { pkOpen } from '../parks.ts';
import { showMostLiked } from './guestbook.ts';

const MAX_SHOWN = 8;

const own = cachedAnswer('soc', () => rpc('empire_park_social', { p_handle: '' }), { fresh: 60_000 });

export function screen(body: HTMLElement, position: 'above' | 'below') {
  if (position === 'above') return own.show(body, (social) => showOwn(body, social));
  const social = own.now();
  if (social) showMostLiked(body, social);
}

function showOwn(body: HTMLElement, { likes, week, signed, notes }: ParkSocial) {
  const box = v3Box(body, '🎢 Your Zire Vivi');
  kv(box, 'Likes', likes);
  kv(box, 'Likes this week', week);
  kv(box, 'Guestbook notes', signed);
  v3Btn(box, '🎢 Open my park', () => pkOpen(), 'ghost');
  const book = v3Box(body, '✍ Guestbook');
  const none = 'No notes yet. Players who visit your park can sign your guestbook.';
  if (!notes.length) return void book.append(el('p', null, none));
  const list = el('div', 'clines cfriends');
  list.append(...notes.slice(0, MAX_SHOWN).map(rowOf));
  book.append(list);
}

function rowOf({ handle, at, body }: ParkNote) {
  const row = el('button');
  row.type = 'button';
  const [name, words] = [el('b', null, handle), el('small', null, body)];
  name.translate = false;
  words.translate = false;
  words.dataset.noicon = '';
  row.append(avaEl(handle), name, el('em', null, fmtDate(at)), words);
  row.onclick = () => v5ShowProfile(handle);
  return row;
}
