import {
  MAX_ABOUT_LENGTH,
  MAX_DATA_LENGTH,
  NAME,
  type WorkKind,
} from '../../../records/creations/creation.ts';
import { forCard, readWork } from '../../../records/creations/readers.ts';
import { DAY } from '../../../records/time.ts';
import { dateOf, startOfWeek } from '../../../records/week.ts';
import { recordAction } from '../../city/earning/doings.ts';
import { creationRules } from '../../content/creations/rules.ts';
import {
  type Call,
  int,
  json,
  need,
  oneOf,
  optional,
  type Player,
  proc,
  procAfterAsking,
  text,
} from '../../define.ts';
import { checkedText, faultInNote, hasLinkOrScam } from '../players/chat/manners.ts';
import { dataAddress, pictureFrom, savePicture } from './pictures.ts';

const work = {
  p_id: optional(int),
  p_kind: oneOf('house', 'art', 'nft'),
  p_name: text,
  p_about: optional(text),
  p_data: json,
  p_thumb: dataAddress,
  /** The version that was edited. Without it, the draft is overwritten in any case. */
  p_version: optional(int),
  /** The editing session. Each one saves a single draft, even if the first response got lost. */
  p_sitting: optional(text),
};

export const empire_cr_save = procAfterAsking(
  work,
  (settings, { p_thumb }, account) => savePicture(settings, account, p_thumb),
  async (call, { p_id, p_kind, p_data, p_thumb, p_version, p_sitting: sitting, ...texts }) => {
    const me = await call.me();
    const content = { kind: p_kind, ...wordsOf(texts.p_name, texts.p_about), ...contentOf(p_kind, p_data) };
    const { file } = pictureFrom(p_thumb);
    const id = p_id ?? (await madeIn(call, me, sitting));
    if (id !== undefined)
      return change(call, me, { id, ...content, picture: file, version: p_version, sitting });
    await needRoom(call, me);
    await needPace(call, me);
    const created = await call.one<{ id: number }>`insert into creations
      (creator, kind, name, about, data, card, picture, made_at, sitting) values (${me.id}, ${content.kind}, ${content.name},
        ${content.about}, ${content.data}, ${content.card}, ${file}, ${call.now}, ${sitting}) returning id`;
    await recordAction(call, me, 'design');
    return { id: Number(created?.id), version: 0 };
  },
);

async function madeIn(call: Call, { id }: Player, sitting: string | null) {
  const draft = await call.one<{ id: number }>`select id from creations
    where creator = ${id} and token is null and sitting = ${sitting}`;
  return draft && Number(draft.id);
}

function wordsOf(name: string, about: string | null) {
  const validName = checkedText(name, { ...NAME, refusal: 'bad_name', check: faultInNote });
  need(validName, 'bad_name');
  const more = about?.trim() || null;
  need(!more || more.length <= MAX_ABOUT_LENGTH, 'cr_about');
  need(!more || !hasLinkOrScam(more), 'cr_about_check');
  return { name: validName, about: more };
}

function contentOf(kind: WorkKind, input: unknown) {
  const data = readWork(kind, input);
  need(data && JSON.stringify(data).length <= MAX_DATA_LENGTH, 'cr_data');
  return { data, card: forCard(data) };
}

interface ChangedDraft extends ReturnType<typeof wordsOf>, ReturnType<typeof contentOf> {
  id: number;
  kind: WorkKind;
  picture: string;
  version: number | null;
  sitting: string | null;
}

interface SavedDraft {
  creator: string;
  token: number | null;
  deleted_at: Date | null;
  version: number;
  /** The draft already has this content, or was saved in the same session. */
  is_known: boolean | null;
}

/** Updates a draft. If it was deleted in the meantime, such as in another tab, this restores it. */
async function change(call: Call, me: Player, { id, version, sitting, picture, ...content }: ChangedDraft) {
  const { kind, name, about, data, card } = content;
  const draft = await call.one<SavedDraft>`select creator, token, deleted_at, version, sitting = ${sitting}
    or (name, about, data, picture) is not distinct from (${name}, ${about}, ${data}, ${picture}) as is_known
    from creations where id = ${id}`;
  need(draft?.creator === me.id, 'cr_gone');
  need(draft.token === null, 'on_chain');
  need(version === null || version === draft.version || draft.is_known, 'work_changed');
  if (draft.deleted_at) await needRoom(call, me);
  await call.all`update creations set kind = ${kind}, name = ${name}, about = ${about}, data = ${data}, card = ${card},
    picture = ${picture}, deleted_at = null, version = version + 1, sitting = ${sitting} where id = ${id}`;
  return { id, version: draft.version + 1 };
}

async function needRoom(call: Call, { id }: Player) {
  const stored = await call.one<{ count: number }>`select count(*)::int as count from creations
    where creator = ${id} and token is null and deleted_at is null`;
  need(Number(stored?.count) < creationRules.drafts, 'too_many');
}

async function needPace(call: Call, { id }: Player) {
  const since = new Date(call.now.getTime() - DAY);
  const today = await call.one<{ count: number }>`select count(*)::int as count from creations
    where creator = ${id} and made_at > ${since}`;
  need(Number(today?.count) < creationRules.draftsADay, 'slow_down');
}

/** Deletes a draft and its current contest entry. Past entries keep their prize. Idempotent. */
export const empire_cr_delete = proc({ p_id: int }, async (call, { p_id }) => {
  const me = await call.me();
  const draft =
    await call.one<SavedDraft>`select token from creations where id = ${p_id} and creator = ${me.id}`;
  need(!draft?.token, 'on_chain');
  await call.all`with gone as (update creations set deleted_at = ${call.now}
      where id = ${p_id} and creator = ${me.id} and deleted_at is null returning id)
    delete from contest_entries where work in (select id from gone) and week = ${dateOf(startOfWeek(call.now))}`;
});
