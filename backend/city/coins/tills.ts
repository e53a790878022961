/** Stores the rent that has grown so far, as later changes of bonuses mustn't affect it. */
import { HOUR } from '../../../records/time.ts';
import { inBatches } from '../../database/batches.ts';
import { type Call, everyWithContext, type Player } from '../../define.ts';
import { empireOf } from '../empire.ts';
import { playerOf } from './debts.ts';
import { rentsOf } from './rents.ts';

async function storeUncollectedRent(call: Call, { id }: Pick<Player, 'id'>) {
  const owner = await playerOf(call, id);
  const { businesses } = await rentsOf(call, owner, await empireOf(call, owner));
  await call.all`insert into tills select building, rent_from, ${call.now}, waiting, played
    from json_to_recordset(${JSON.stringify(businesses)}) as shop (x int, y int, waiting float8, played float8)
      join plots using (x, y)
    on conflict (building) do update set rent_from = excluded.rent_from, counted_at = excluded.counted_at,
      coins = excluded.coins, played = excluded.played`;
}

/** Skips full tills, players in debt, whose rent doesn't grow, and AI players. */
export const countedTills = everyWithContext(600, async (context) => {
  const owners = await context.atomic(
    (call) => call.all<{
      id: string;
    }>`select id from players where account is not null and balance >= 0 and id in (
      select owner from plots left join tills using (building, rent_from)
      where rent_from is not null and damaged_at is null and greatest(rent_from, ready_at, counted_at)
        < least(${new Date(call.now.getTime() - HOUR)}, greatest(rent_from, ready_at) + interval '3 days'))`,
  );
  await inBatches(
    context,
    ({ id }) => `store the uncollected rent of ${id}`,
    owners,
    storeUncollectedRent,
    1,
  );
});
