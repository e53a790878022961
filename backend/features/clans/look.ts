/** Rules for the names, tags, mottos and logos of clans. */
import { CLAN_LETTERS, MIN_LENGTHS, tagIn } from '../../../records/clans/clan.ts';
import { CLGLYPHS, CLSHAPES, CLTIERS, type ClanLogo, LOGO_PATH } from '../../../records/clans/logo.ts';
import type { Clan } from '../../city/clans/members.ts';
import { looksOfficial } from '../../city/players/names.ts';
import { type Json, need, type Player, type Reading } from '../../define.ts';
import { checkedText, faultInNote, oneLine } from '../players/chat/manners.ts';

export async function checkName(call: Reading, input: string, own: Clan | null = null) {
  const name = checkedText(input, { least: MIN_LENGTHS.name, most: CLAN_LETTERS.name, check: faultInNote });
  need(name, 'bad_name');
  const existing = await call.one`select id from clans where look_of(name) = look_of(${name})
    and id is distinct from ${own?.id ?? null}::bigint`;
  need(!existing && !(await looksOfficial(call, name)), 'name_taken');
  return name;
}

export async function checkTag(call: Reading, input: string) {
  const tag = tagIn(input);
  need(tag.length >= MIN_LENGTHS.tag && tag.length <= CLAN_LETTERS.tag, 'bad_tag');
  // In capitals, 0 looks like O and 1 like I.
  const existing = await call.one`select id from clans
    where translate(upper(tag), '01', 'OI') = translate(${tag}, '01', 'OI')`;
  need(!existing, 'tag_taken');
  return tag;
}

export function checkMotto(input: string) {
  const motto = oneLine(input);
  need(motto.length <= CLAN_LETTERS.motto, 'bad_motto');
  need(!motto || !faultInNote(motto), 'note_check');
  return motto;
}

/** Allows known shapes, frames for the clan's level, and pictures that the leader has uploaded. */
export function checkLogo(input: Json, { account }: Player, own: Clan | null = null): ClanLogo {
  const { s, t, g, img = null } = (input ?? {}) as Partial<Record<keyof ClanLogo, Json>>;
  need(CLSHAPES.includes(s as string) && CLGLYPHS.includes(g as string), 'bad_logo');
  const unlocked = CLTIERS.get(t as string);
  need(unlocked, 'bad_logo');
  need(unlocked <= (own?.level ?? 1), 'logo_locked');
  const isOwn = typeof img === 'string' && LOGO_PATH.exec(img)?.[1] === account;
  // New leaders can keep the picture of an earlier one.
  need(img === null || isOwn || img === own?.logo.img, 'bad_logo');
  return { s, t, g, img } as ClanLogo;
}
