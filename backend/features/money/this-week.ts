import type { WallStreet } from '../../../records/money/wall-street.ts';
import { burnMultiplier, nextHappyHour } from '../../city/economy/happy-hours.ts';
import { weekBegan } from '../../city/hall/week.ts';
import type { Reading } from '../../define.ts';

type ThisWeek = Pick<WallStreet, 'burners' | 'burn_champ' | 'cotw' | 'market' | 'happy'>;

/** This week's leaders, last week's winners, and what currently changes rents and burns. */
export async function thisWeek(call: Reading): Promise<ThisWeek> {
  const { now } = call;
  const winners = await call.one<{ burner: string | null; loved: string | null }>`select
      (select handle from players where id = burner) as burner,
      (select handle from players where id = loved) as loved
    from weeks order by number desc limit 1`;
  const { burner = null, loved = null } = winners ?? {};
  return {
    burners: await call.all`select handle, sum(korl)::float as korl
      from burns join burn_codes using (code) join players on players.id = player
      where at >= ${weekBegan(now)} group by handle order by korl desc, handle limit 5`,
    burn_champ: burner ? { handle: burner } : null,
    cotw: loved ? { handle: loved } : null,
    market: (await call.one<{ label: string; mult: number }>`select label, mult from market_day`) ?? null,
    happy: {
      active: burnMultiplier(now) > 1,
      mult: burnMultiplier(now),
      next: nextHappyHour(now).toISOString(),
    },
  };
}
