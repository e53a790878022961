/** Names that a reader would take for somebody else's, though a letter or two differ. */
import { CITY_ACCOUNT } from '../../../records/city.ts';
import type { Reading } from '../../define.ts';

/** Whoever helps players asks for their trust, so nobody else goes by that. An i may be a 1 here, which looks like an l. */
const HELPERS = 'adm[il]n|support|moderator|helpdesk';
/** What belongs to the city when a name is made of nothing else. */
const CITYS = `the|real|korl|zezo|city|${CITY_ACCOUNT}|team|staff|system|mod|help|off[il]c[il]al|[_ ]`;
const ours = new RegExp(`^((${CITYS})*(${HELPERS})(?!er|ive)|(${CITYS})+$|.*(${HELPERS})s?$)`);

export async function isOurs(call: Reading, name: string) {
  const words = name.replace(/^[@_]+|[\d_]+$/g, '');
  const found = await call.one<{ look: string }>`select look_of(${words}) as look`;
  return ours.test(found?.look ?? '');
}

/** Whether a player who stays goes by a name that looks the same; guests give way. */
export async function isLikeAnother(call: Reading, name: string) {
  const other = await call.one`select id from players
    where look_of(handle) = look_of(${name}) and handle_key <> ${name.toLowerCase()}
      and (account is not null or is_neighbour) limit 1`;
  return Boolean(other);
}

/** Whether nobody may take a name because of how it looks. */
export async function misleads(call: Reading, name: string) {
  return (await isOurs(call, name)) || (await isLikeAnother(call, name));
}
