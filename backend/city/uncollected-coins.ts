import type { Call, Player } from '../define.ts';
import { payOutRent } from './coins/rents.ts';
import { takeDividends } from './markets/companies.ts';
import { payOutPark } from './palace.ts';
import { payInterest } from './savings.ts';

/** Pays out uncollected income if the balance is lower than `due`, so that players don't fall into debt. */
export async function payUncollected(call: Call, player: string, due: number) {
  const debtor = await call.one<Player>`select * from players where id = ${player} and balance < ${due}`;
  if (!debtor) return;
  await payOutRent(call, debtor);
  await payOutPark(call, debtor);
  await payInterest(call, player);
  await takeDividends(call, player);
}
