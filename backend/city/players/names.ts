/** Refuses names that look like someone else's, even if a letter or two differ. */
import { CITY_ACCOUNT } from '../../../records/city.ts';
import type { Reading } from '../../define.ts';

/** Players trust staff, so these words are reserved. `look_of` turns a 1 into an l, so an l may stand for an i. */
const STAFF_WORDS = 'adm[il]n|support|moderator|helpdesk';
/** Names made only of these words look official. */
const OFFICIAL_WORDS = `the|real|korl|zezo|city|${CITY_ACCOUNT}|team|staff|system|mod|help|off[il]c[il]al|[_ ]`;
const officialName = new RegExp(
  `^((${OFFICIAL_WORDS})*(${STAFF_WORDS})(?!er|ive)|(${OFFICIAL_WORDS})+$|.*(${STAFF_WORDS})s?$)`,
);

export async function looksOfficial(call: Reading, name: string) {
  const words = name.replace(/^[@_]+|[\d_]+$/g, '');
  const found = await call.one<{ look: string }>`select look_of(${words}) as look`;
  return officialName.test(found?.look ?? '');
}

/** Guests' names don't count. */
export async function isLikeAnother(call: Reading, name: string) {
  const other = await call.one`select id from players
    where look_of(handle) = look_of(${name}) and handle_key <> ${name.toLowerCase()}
      and (account is not null or is_neighbour) limit 1`;
  return Boolean(other);
}

export async function isMisleading(call: Reading, name: string) {
  return (await looksOfficial(call, name)) || (await isLikeAnother(call, name));
}
