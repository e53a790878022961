import { CLAN_LETTERS, type ClanMember, type ClanRow } from '../../../../../records/clans/clan.ts';
import { get, once } from '../../../../core/backend.ts';
import { errText } from '../../../../core/errors.ts';
import { avaEl } from '../../../../core/identity/avatar.ts';
import { blockedPlayers } from '../../../../core/identity/blocked.ts';
import { showFailure, v3Box, v3Btn } from '../../../../panel/kit.ts';
import { ask } from '../../../../shared/ask.ts';
import { el, say } from '../../../../shared/elements.ts';
import { ago } from '../../../../shared/format.ts';
import { sendLines } from '../../../../shared/send-lines.ts';

interface Post {
  id: number;
  handle: string;
  body: string;
  created_at: string;
}

/** Reloads the wall that is on screen. */
export let readWall = async () => {};

/** The clan's messages, which everyone can read. Hides those of blocked players. */
export function clWall(body: HTMLElement, { id }: ClanRow, _members: ClanMember[], me?: ClanMember) {
  const box = v3Box(body, 'Clan wall');
  const list = el('div', 'clrows');
  const reload = async () => {
    if (readWall === reload && !list.isConnected) return;
    const [all, blocked] = await Promise.all([
      get<Post[]>(`clan_wall?select=*&clan_id=eq.${id}&limit=40`).catch(() => null),
      blockedPlayers(),
    ]);
    if (!all) {
      list.replaceChildren();
      return showFailure(list, "Can't be loaded right now.", reload);
    }
    const posts = all.filter(({ handle }) => !blocked.includes(handle));
    const empty = el('p', 'cnone', `No posts yet.${me ? ' Rally your clan!' : ''}`);
    list.replaceChildren(...(posts.length ? posts.map((post) => postRow(post, reload, me)) : [empty]));
  };
  const below = me
    ? formOf(`${id} ${me.handle_key}`)
    : el('small', null, 'Only members can post on the wall.');
  box.append(list, below);
  void reload();
  readWall = reload;
}

/** The message form. Reused when the page is rebuilt, to keep its text. */
let writing = { who: '', form: el('form') };

function formOf(author: string) {
  if (writing.who !== author) writing = { who: author, form: writingForm() };
  return writing.form;
}

function postRow({ id, handle, body, created_at }: Post, reload: () => unknown, me?: ClanMember) {
  const row = el('article', 'clpost');
  const head = el('header');
  head.append(el('b', null, handle), el('small', null, ago(created_at)));
  const text = el('p', null, body);
  text.translate = false;
  text.dataset.noicon = '';
  row.append(avaEl(handle), head, text);
  if (me && (me.role !== 'member' || me.handle_key === handle.toLowerCase()))
    v3Btn(
      head,
      'delete',
      async (button) => {
        if (!(await ask({ title: 'Delete this post?', yes: 'Delete' }))) return;
        button.disabled = true;
        await once('clan_post_delete', { p_id: id }).catch(() => {});
        await reload();
      },
      'ghost',
    );
  return row;
}

function writingForm() {
  const form = el('form', 'clwrite');
  const field = el('label', 'cfield');
  const input = el('input');
  Object.assign(input, {
    maxLength: CLAN_LETTERS.post,
    placeholder: 'Plan your next trade…',
    autocomplete: 'off',
  });
  input.ariaLabel = 'A message for your clan';
  field.append(input);
  const message = el('p');
  message.role = 'status';
  form.append(field);
  v3Btn(form, 'Post', () => form.requestSubmit());
  form.append(message);
  const send = async (p_body: string) => {
    await once('clan_post', { p_body });
    say(message, '');
    await readWall();
  };
  sendLines(form, input, send, (error) => say(message, errText(error, 'Failed.'), 'dn'));
  return form;
}
