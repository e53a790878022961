import { DAY } from '../../records/time.ts';
import { type Call, ledger, type Player, type Reading } from '../define.ts';
import { type Savings, savingsInterest } from './economy/bank.ts';
import { agentsCash, takeFromAgents } from './working-money.ts';

export const interestCoins = ledger({ interest: { income: 'rent' } });

interface Account extends Savings {
  since: Date;
  interest: number;
  earned: number;
}

/** Whether the player gets higher interest. The wallet that earned the wallet bonus has to stay linked. */
export async function hasWalletPerk(call: Reading, player: string) {
  const bonus = await call.one`select from wallet_bonuses join wallets using (player, address)
    where player = ${player} and paid_at is not null`;
  return Boolean(bonus);
}

/** Includes the interest for all full days so far. */
export async function savingsOf(call: Reading, player: string): Promise<Account> {
  const account = await call.one<Account>`select amount, counted, since, interest, earned from savings
    where player = ${player}`;
  if (!account?.amount) return { interest: 0, earned: 0, ...account, amount: 0, counted: 0, since: call.now };
  const days = Math.floor((call.now.getTime() - account.since.getTime()) / DAY);
  if (!days) return account;
  return {
    ...account,
    counted: account.amount,
    since: new Date(account.since.getTime() + days * DAY),
    interest: account.interest + savingsInterest(account, days, await hasWalletPerk(call, player)),
  };
}

export async function storeSavings(call: Call, player: string, account: Account) {
  const { amount, since, interest, earned } = account;
  const counted = Math.min(account.counted, amount);
  await call.all`insert into savings values
      (${player}, ${amount}, ${counted}, ${since}, ${interest}, ${earned})
    on conflict (player) do update set amount = excluded.amount, counted = excluded.counted,
      since = excluded.since, interest = excluded.interest, earned = excluded.earned`;
}

/** Call this before the rate changes. */
export async function storeInterest(call: Call, player: string) {
  const account = await savingsOf(call, player);
  if (account.amount) await storeSavings(call, player, account);
}

/** Returns how many coins were withdrawn. */
export async function withdrawSavings(call: Call, player: string, most: number) {
  const account = await savingsOf(call, player);
  const coins = Math.min(account.amount, most);
  if (coins <= 0) return 0;
  await storeSavings(call, player, { ...account, amount: account.amount - coins });
  await call.pay(player, coins, 'savings');
  return coins;
}

/** Returns the paid interest. */
export async function payInterest(call: Call, player: string) {
  const account = await savingsOf(call, player);
  const { interest, earned } = account;
  if (!interest) return 0;
  await storeSavings(call, player, { ...account, interest: 0, earned: earned + interest });
  await call.pay(player, interest, 'interest');
  return interest;
}

/** All coins that `topUpBalance` can collect. */
export async function availableCoins(call: Reading, { id, balance }: Pick<Player, 'id' | 'balance'>) {
  const balances = await agentsCash(call, id);
  return balances.reduce((sum, { coins }) => sum + coins, balance + (await savingsOf(call, id)).amount);
}

/** Tops up the balance from savings and agents, and returns it. Debtors can't hide coins there. */
export async function topUpBalance(call: Call, player: string, due: number) {
  const row = await call.one<{ balance: number }>`select balance from players where id = ${player}`;
  const balance = row?.balance ?? 0;
  const saved = await withdrawSavings(call, player, due - balance);
  return balance + saved + (await takeFromAgents(call, player, due - balance - saved));
}
