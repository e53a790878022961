import type { AvatarRow } from '../../../records/town.ts';
import { get, rpc } from '../../core/backend.ts';
import { slot } from '../../core/slot.ts';
import { zezoPanel } from '../showing.ts';
import { ZEZO } from '../state.ts';
import { type Town, V3 } from '../town.ts';
import { zezoLoad } from './loading.ts';

const FRESH = 25_000;
/** The panel's screens that tell of it. The others are left in peace. */
const SHOWN_ON = ['emp', 'holder', 'style', 'market', 'hall', 'invite', 'top', 'clan'];

let asked = 0;
let taken = 0;
let known = '';

/** What the town talks about has been read. */
export const townRead = slot(() => {});

/** Reads what the town shares besides its map, unless that was just done or `force` insists. It never fails. */
export async function v3Load(force = false) {
  if (Date.now() - V3.at < FRESH && !force) return;
  V3.at = Date.now();
  const number = ++asked;
  const read = await readTown();
  // Answers may overtake each other.
  if (number < taken) return;
  taken = number;
  Object.assign(V3, read);
  townRead();
  const now = JSON.stringify(read);
  if (now !== known && ZEZO.ready && SHOWN_ON.includes(ZEZO.tabv || 'emp')) zezoPanel();
  known = now;
}

async function readTown(): Promise<Omit<Town, 'at'>> {
  const [cos, events, market, likes, war, ctl, hall, avatars, list, happy, holders, burnt] =
    await Promise.all([
      rows('cos', 'empire_cosmetics?select=*&order=sort'),
      rows('events', 'empire_events?select=*&order=at.desc&limit=30'),
      row('market', 'empire_market?select=*'),
      rows('likes', 'empire_likes_week?select=*&order=likes.desc&limit=10'),
      rows('war', 'empire_war_live?select=*'),
      rows('ctl', 'empire_war_control?select=*'),
      row('hall', 'empire_zezo_info?select=*'),
      get<AvatarRow[]>('empire_avatars?select=*').then(byHandle, () => V3.av),
      rows('list', 'empire_market_list?select=*&order=created_at.desc&limit=80'),
      rpc('empire_happy_info').catch(() => V3.happy),
      rows('holders', 'empire_holder_board?select=*'),
      row('burnt', 'korl_burn_totals?select=*'),
    ]);
  const ok = cos !== V3.cos;
  return { ok, cos, events, market, likes, war, ctl, hall, av: avatars, list, happy, holders, burnt };
}

/** What can't be read stays as it was: a lost connection doesn't undress the town. */
async function rows<Name extends keyof Town>(name: Name, path: string): Promise<Town[Name]> {
  return get<Town[Name]>(path).catch(() => V3[name]);
}

async function row<Name extends keyof Town>(name: Name, path: string): Promise<Town[Name] | null> {
  return get<Town[Name][]>(path).then(
    ([first]) => first ?? null,
    () => V3[name],
  );
}

function byHandle(avatars: AvatarRow[]): Town['av'] {
  const worn: Town['av'] = Object.create(null);
  for (const { handle, avatar } of avatars) worn[handle.toLowerCase()] = avatar ?? {};
  return worn;
}

export function install() {
  zezoLoad.wrap('town news', (load) => (force) => {
    const loading = load(force);
    void v3Load(force);
    return loading;
  });
}
