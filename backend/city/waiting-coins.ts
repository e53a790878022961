import type { Call, Player } from '../define.ts';
import { closeTill } from './coins/rents.ts';
import { takeDividends } from './markets/companies.ts';
import { closeParkTill } from './palace.ts';
import { takeInterest } from './savings.ts';

/** Pays out uncollected income if the balance is lower than `due`, so that players don't fall into debt. */
export async function payWaiting(call: Call, player: string, due: number) {
  const debtor = await call.one<Player>`select * from players where id = ${player} and balance < ${due}`;
  if (!debtor) return;
  await closeTill(call, debtor);
  await closeParkTill(call, debtor);
  await takeInterest(call, player);
  await takeDividends(call, player);
}
