/** Coins for keeping some money in a KORL Wallet for a week, once for each person and wallet. */
import { DAY, HOUR } from '../../../records/time.ts';
import {
  BONUS_CHECK_HOURS,
  BONUS_DAYS,
  BONUS_DOLLARS,
  type BonusStart,
  type WalletBonus,
} from '../../../records/wallet/bonus.ts';
import { inCoins } from '../../city/economy/amounts.ts';
import { walletBonus } from '../../city/economy/rewards.ts';
import { daysPlayed, establishedAmong } from '../../city/hall/persons.ts';
import { wasInvitedBy } from '../../city/players/invites.ts';
import { inform } from '../../city/players/notices.ts';
import { hasWalletPerk, storeInterest } from '../../city/savings.ts';
import { tryInSavepoint } from '../../database/batches.ts';
import {
  type Call,
  edge,
  everyWithContext,
  need,
  oneOf,
  optional,
  type Player,
  type Reading,
  reads,
  text,
} from '../../define.ts';
import { countAgain } from '../wallet/linking.ts';

/** How long the money has to stay. */
const HOLD_MS = BONUS_DAYS * DAY;

interface BonusRow {
  player: string;
  address: string;
  since: Date;
  paid_at: Date | null;
}

function bonusOf(call: Reading, { id }: Player) {
  return call.one<BonusRow>`select * from wallet_bonuses where player = ${id}`;
}

function walletOf(call: Reading, { id }: Player) {
  return call.one<{
    address: string;
    is_korl: boolean;
    usd: number;
  }>`select address, is_korl, dollars::float8 as usd
    from wallets where player = ${id}`;
}

export const wallet_bonus_me = reads({}, async (call, _, { chainNetwork }): Promise<WalletBonus> => {
  const me = await call.me();
  const [bonus, wallet] = [await bonusOf(call, me), await walletOf(call, me)];
  const days = await daysPlayed(call, [me.id]);
  const inviter = await call.one<{ handle: string }>`select handle from invited_players
    join players on players.id = inviter where player = ${me.id} and way = 'wallet'`;
  const invites = await call.one<WalletBonus['invites']>`select count(*) as started,
      count(paid_at) as qualified, coalesce(sum(brought), 0) as coins
    from invited_players join wallet_bonuses using (player) where inviter = ${me.id} and way = 'wallet'`;
  return {
    status: bonus?.paid_at ? 'paid' : bonus ? 'holding' : 'open',
    perk: await hasWalletPerk(call, me.id),
    coins: walletBonus(chainNetwork),
    ready_at: bonus ? new Date(bonus.since.getTime() + HOLD_MS).toISOString() : null,
    last_usd: wallet?.usd ?? null,
    linked: wallet?.address ?? '',
    days: days.get(me.id) ?? 0,
    inviter: inviter?.handle ?? null,
    invites: invites ?? { started: 0, qualified: 0, coins: 0 },
  };
});

/** Finds the inviter by wallet or name, such as @anna or anna.korl. Ignores unlinked wallets, as the invited player can't know about that. */
async function inviterFor(call: Reading, me: Player, ref: string | null) {
  const address = ref?.trim().toLowerCase();
  if (!address) return;
  const name = address.replace(/^@?/, '@').replace(/\.korl$/, '');
  const found = await call.one<Player>`select players.* from players left join wallets on player = id
    where wallets.address = ${address} or (handle_key = ${name} and players.account is not null)`;
  need(found || /^0x[0-9a-f]{40}$/.test(address), 'bad_handle');
  const isFriend = found && found.id !== me.id && !(await wasInvitedBy(call, found, me, 'wallet'));
  return isFriend ? found : undefined;
}

/** Starts the week for a player whose wallet has just been read. */
export async function startBonus(call: Call, me: Player, ref: string | null = null): Promise<BonusStart> {
  const [bonus, wallet] = [await bonusOf(call, me), await walletOf(call, me)];
  need(wallet, 'no_wallet');
  need(wallet.is_korl, 'not_tessel');
  need(!bonus?.paid_at, 'already_paid');
  need(!bonus, 'already_started');
  const used =
    await call.one`select from wallet_bonuses where address = ${wallet.address} and paid_at is not null`;
  need(!used, 'wallet_used');
  const inviter = await inviterFor(call, me, ref);
  if (wallet.usd < BONUS_DOLLARS) return { reason: 'need_10', usd: wallet.usd };
  await call.insert('wallet_bonuses', [{ player: me.id, address: wallet.address, since: call.now }]);
  if (inviter) {
    // The inviter gets no part of what the player earned before.
    await call.all`insert into invited_players (player, inviter, at, way, counted)
      select id, ${inviter.id}, ${call.now}, 'wallet', earned from players where id = ${me.id}`;
  }
  return { ok: true, usd: wallet.usd, ready_at: new Date(call.now.getTime() + HOLD_MS).toISOString() };
}

export const startWalletBonus = edge(
  { action: oneOf('start'), ref: optional(text) },
  async (context, { ref }) => {
    await countAgain(context);
    return context.atomic(async (call) => startBonus(call, await call.me(), ref));
  },
);

/** Wallets are read every hour. If one can't be read for this time, the player waits, but loses nothing. */
const MAX_READ_AGE_MS = 3 * HOUR;

/** Pays players who have kept the money for a week. If it's gone, the week starts again. */
export const walletBonuses = everyWithContext(BONUS_CHECK_HOURS * 3600, ({ atomic, settings }) =>
  atomic(async (call) => {
    const bonuses = await call.all<BonusRow & { holds: boolean; linked: string | null }>`select held.*,
        wallets.address as linked,
        coalesce(is_korl and dollars >= ${BONUS_DOLLARS} and wallets.address = held.address, false) as holds
      from wallet_bonuses held left join wallets using (player) 
      where paid_at is null and (checked_at is null or checked_at > ${new Date(call.now.getTime() - MAX_READ_AGE_MS)} or
        dollars < ${BONUS_DOLLARS})`;
    const persons = await establishedAmong(
      call,
      bonuses.map(({ player }) => player),
    );
    for (const { player, address, since, holds, linked } of bonuses) {
      if (!holds) {
        await call.all`update wallet_bonuses set since = ${call.now}, address = ${linked ?? address}
          where player = ${player}`;
        continue;
      }
      const isOver = call.now.getTime() - since.getTime() >= HOLD_MS;
      if (!isOver || !persons.includes(player)) continue;
      const used =
        await call.one`select from wallet_bonuses where address = ${address} and paid_at is not null`;
      if (used) continue;
      await tryInSavepoint(call, `pay ${player} the wallet bonus`, async () => {
        await storeInterest(call, player);
        await call.all`update wallet_bonuses set paid_at = ${call.now} where player = ${player}`;
        const coins = walletBonus(settings.chainNetwork);
        await call.pay(player, coins, 'wallet bonus');
        const text = `💰 Your wallet bonus is here: +${inCoins(coins)}`;
        await inform(call, [player], { about: 'wallet bonus', text, screen: 'walletbonus', world: 0 });
      });
    }
  }),
);
