import { dayOf } from '../../../records/day.ts';
import { START_COINS } from '../../../records/empire.ts';
import { hashed } from '../../call.ts';
import { addNews } from '../../city/hall/news.ts';
import { isLikeAnother, isMisleading, looksOfficial } from '../../city/players/names.ts';
import { type Account, type Call, handle, need, optional, proc, reads, text } from '../../define.ts';

/** Devices per player and day. This is more than players use. */
const MAX_DEVICES = 10;

interface Holder {
  id: string;
  handle: string;
  account: string | null;
  device: string | null;
}

/** What a device knows about the player who signs in. */
interface GuestDevice {
  p_handle: string | null;
  p_device: string | null;
}

function holder(call: Pick<Call, 'one'>, name: string) {
  return call.one<Holder>`select * from players where handle_key = ${name.toLowerCase()}`;
}

/** Creates the account's player, whose first week starts now. A guest keeps everything that they have earned. */
async function createPlayer(call: Call, account: Account, name: string, guest: Holder | undefined) {
  const settled = guest
    ? await call.one<Holder>`update players set account = ${account.id}, device = null, handle = ${name},
          created_at = ${call.now}
        where id = ${guest.id} returning *`
    : await call.one<Holder>`insert into players (handle, account, created_at)
        values (${name}, ${account.id}, ${call.now}) returning *`;
  need(settled, 'handle_taken');
  await call.pay(settled.id, START_COINS, 'welcome');
  await addNews(call, 'newcomer', { player: name });
  return settled;
}

/** Returns the name, with the first number that makes it available if needed. */
async function numbered(base: string, fits: (name: string) => Promise<boolean>) {
  for (let number = 1; ; number++) {
    const ending = number === 1 ? '' : String(number);
    const name = base.slice(0, 16 - ending.length) + ending;
    if (await fits(name)) return name;
  }
}

/** Renames a guest whose name is needed for an account. Their device asks for the new name. */
async function renameGuest(call: Call, guest: Holder) {
  const name = await numbered(
    guest.handle,
    async (name) => !(await holder(call, name)) && !(await isLikeAnother(call, name)),
  );
  const before = guest.handle.toLowerCase();
  await call.all`update players set gave_way = null where gave_way = ${before}`;
  await call.all`update players set handle = ${name}, gave_way = ${before} where id = ${guest.id}`;
}

/** The guest who plays under this name on this device, or did until they were renamed. */
async function guestHere(call: Pick<Call, 'one'>, { p_handle, p_device }: GuestDevice) {
  if (!p_handle || !p_device) return;
  const name = p_handle.toLowerCase();
  return call.one<Holder>`select * from players
    where (handle_key = ${name} or gave_way = ${name}) and account is null and device = ${hashed(p_device)}`;
}

/**
 * Creates the player of an X account under its name on X. A guest on this device continues as this player. Guests with
 * that name are renamed. If it belongs to an account or an AI player, the new player gets a number.
 */
async function createPlayerFromX(call: Call, account: Account, device: GuestDevice) {
  const base = account.wanted && !(await looksOfficial(call, account.wanted)) ? account.wanted : '@player';
  const name = await numbered(base, async (name) => {
    const owner = await holder(call, name);
    const isFree = !owner || (owner.device && !owner.account);
    return Boolean(isFree) && !(await isLikeAnother(call, name));
  });
  const played = (await guestHere(call, device)) ?? (await guestHere(call, { ...device, p_handle: name }));
  const owner = await holder(call, name);
  if (owner && owner.id !== played?.id) await renameGuest(call, owner);
  return createPlayer(call, account, name, played);
}

/** Records the player's device, as players who share one may be the same person. */
async function recordDevice(call: Call, player: Holder, device: string) {
  const today = dayOf(call.now);
  await call.all`insert into whereabouts select ${player.id}, ${today}::date, ${hashed(device)}, true
    where (select count(*) from whereabouts where player = ${player.id} and day = ${today} and is_device)
      < ${MAX_DEVICES} on conflict do nothing`;
}

/** The name of the signed-in player. Creates players of X accounts. Email accounts have none until they pick one. */
export const korl_login = proc({ p_handle: optional(text), p_device: optional(text) }, async (call, args) => {
  const account = await call.account();
  const existing = await call.one<Holder>`select * from players where account = ${account.id}`;
  const player =
    existing ?? (account.kind === 'x' ? await createPlayerFromX(call, account, args) : undefined);
  if (player && args.p_device) await recordDevice(call, player, args.p_device);
  return { handle: player?.handle, kind: account.kind };
});

/** Whether an account created on this device could have this name. */
export const email_name_free = reads({ p_handle: text, p_device: optional(text) }, async (call, args) => {
  const owner = await holder(call, args.p_handle);
  return (!owner || mayTake(owner, args.p_device)) && !(await isMisleading(call, args.p_handle));
});

/** A guest's name is available on the guest's own device. */
function mayTake(owner: Holder, device: string | null) {
  return !owner.account && owner.device !== null && device !== null && owner.device === hashed(device);
}

/** The new name of a guest who was renamed for an X account, or else null. */
export const guest_name = reads({ p_handle: handle, p_device: text }, async (call, args) => {
  const guest = await guestHere(call, args);
  return guest && guest.handle.toLowerCase() !== args.p_handle.toLowerCase() ? guest.handle : null;
});

/** Gives an email account its name, once. A guest on this device continues as its player. */
export const email_claim = proc(
  { p_handle: handle, p_device: optional(text), p_guest: optional(text) },
  async (call, { p_handle, p_device, p_guest }) => {
    const account = await call.account();
    const existing = await call.one<Holder>`select * from players where account = ${account.id}`;
    if (existing) return { handle: existing.handle };
    need(account.kind === 'email', 'handle_taken');
    need(p_handle.length >= 4, 'bad_handle');
    const owner = await holder(call, p_handle);
    need(!owner || mayTake(owner, p_device), 'handle_taken');
    need(!(await isMisleading(call, p_handle)), 'handle_taken');
    const guest = owner ?? (await guestHere(call, { p_handle: p_guest, p_device }));
    const player = await createPlayer(call, account, p_handle, guest);
    if (p_device) await recordDevice(call, player, p_device);
    return { handle: player.handle };
  },
);
