import type { Hex } from 'viem';
import { LINK_TITLE, PLAY_MONEY_TITLE } from '../../../records/wallet/proof.ts';
import { empireOf } from '../../city/empire.ts';
import { storeInterest } from '../../city/savings.ts';
import {
  edge,
  measure,
  need,
  oneOf,
  optional,
  type Player,
  type Reading,
  Refused,
  type ServerContext,
  text,
  wallet,
} from '../../define.ts';
import { updateOwnerOf } from '../markets/tokens.ts';
import { readHoldings, saveHoldings } from './holdings.ts';
import { issuedAt, type Proof, provenAt } from './proof.ts';

async function player({ atomic }: ServerContext) {
  return atomic((call) => call.me()).catch((error) => {
    throw error instanceof Refused ? new Refused('sign_in', 401) : error;
  });
}

/** Refuses a play-money wallet that was first given to another player, as it holds their purchases. */
async function needNoOthers(call: Reading, me: Player, address: Hex) {
  const earlier = await call.one<{ player: string }>`select player from purses
    where address = ${address} order by given_at limit 1`;
  need(!call.isPlayMoney || !earlier || earlier.player === me.id, 'wallet_had');
}

async function link(context: ServerContext, proof: Proof) {
  const me = await player(context);
  const issued = await issuedAt(context, LINK_TITLE, me, proof);
  const { address } = proof;
  await context.chain.givePlayMoney?.(me.id, address);
  const counted = await readHoldings(context, address);
  return context.atomic(async (call) => {
    const others = await call.one`select from wallets where address = ${address} and player <> ${me.id}`;
    need(!others, 'wallet_in_use');
    await needNoOthers(call, me, address);
    await storeInterest(call, me.id);
    const linked = await call.one`insert into wallets (player, address, is_korl, dollars, issued_at)
      values (${me.id}, ${address}, ${counted.isKorl}, 0, ${issued})
      on conflict (player) do update set address = excluded.address, issued_at = excluded.issued_at
      where wallets.issued_at < excluded.issued_at returning player`;
    need(linked, 'expired');
    // Also uses the wallet for prizes, unless the player has chosen another one, so that one signature is enough.
    await call.all`insert into prize_wallets (player, address, issued_at, is_chosen)
      select ${me.id}, ${address}, ${issued}, false
      where exists (select from players join accounts on accounts.id = account
          where players.id = ${me.id} and kind = 'x')
        and not exists (select from prize_wallets where address = ${address} and player <> ${me.id})
      on conflict (player) do update set address = excluded.address, issued_at = excluded.issued_at
        where not prize_wallets.is_chosen`;
    await saveHoldings(call, await call.me(), counted);
    await updateOwnerOf(call, me.id);
    return (await empireOf(call, me)).perks;
  });
}

/** Reads the player's linked wallet again. */
export async function countAgain(context: ServerContext) {
  const me = await player(context);
  const linked = await context.atomic(
    (call) => call.one<{ address: Hex }>`select address from wallets where player = ${me.id}`,
  );
  need(linked, 'no_wallet');
  const counted = await readHoldings(context, linked.address);
  return context.atomic(async (call) => {
    await saveHoldings(call, await call.me(), counted);
    return (await empireOf(call, me)).perks;
  });
}

/** Links a wallet to the player who has signed a message with it, or reads the linked one again. */
export const linkWallet = edge(
  {
    action: oneOf('link', 'me'),
    address: optional(wallet),
    message: optional(text),
    signature: optional(text),
  },
  (context, { action, address, message, signature }) => {
    if (action === 'me') return countAgain(context);
    need(address && message && signature, 'bad_signature');
    return link(context, { address: address as Hex, message, signature: signature as Hex });
  },
);

/** Gives play money to players who connect a wallet to the city's own chain. */
export const getPlayMoney = edge(
  { address: wallet, message: text, signature: text },
  async (context, { address, message, signature }) => {
    need(context.chain.givePlayMoney, 'no_function', 404);
    const me = await player(context);
    const proof = { address: address as Hex, message, signature: signature as Hex };
    await provenAt(context, PLAY_MONEY_TITLE, me, proof);
    await context.atomic((call) => needNoOthers(call, me, proof.address));
    await context.chain.givePlayMoney(me.id, proof.address);
    return true;
  },
);

export const walletLinked = measure({
  stateEvents: ['wallet'],
  readProgress: (call, me) => call.one`select count(*) as wallet from wallets where player = ${me.id}`,
});
