/** Portfolios at the trading desk that others copy. */
import { LIMITS } from '../../../../records/trading/create.ts';
import { bool, type Call, type Kind, need, type Player, text } from '../../../define.ts';
import { checkedText, faultInNote } from '../../players/chat/manners.ts';
import { cashOf } from '../desk/accounts.ts';
import { gameProc } from '../older-games.ts';
import { notifyAtDesk } from './news.ts';
import { countsForPopularity } from './popularity.ts';

/** The size of copies in per cent. 0 stops copying. */
const scale: Kind<0 | 25 | 50 | 100> = (value): value is 0 | 25 | 50 | 100 =>
  [0, 25, 50, 100].includes(value as number);

export const fund_open = gameProc(
  { p_name: text, p_open: bool },
  { play: (call, me, { p_name, p_open }) => (p_open ? openFund(call, me, p_name) : closeFund(call, me)) },
);

export async function openFund(call: Call, { id }: Player, input: string) {
  const name = checkedText(input, { least: 3, most: 40, check: faultInNote });
  need(name, 'bad_name');
  await call.all`insert into funds (manager, name, is_open) values (${id}, ${name}, true)
    on conflict (manager) do update set name = excluded.name, is_open = true`;
}

/** Followers keep their copied positions. */
async function closeFund(call: Call, { id, handle }: Player) {
  await call.all`update funds set is_open = false where manager = ${id}`;
  const left = await call.all<{ follower: string }>`delete from fund_followers where manager = ${id}
    returning follower`;
  await call.all`delete from fund_copies where manager = ${id}`;
  const news = left.map(
    ({ follower: player }) => ({ player, kind: 'fund', about: handle, points: null }) as const,
  );
  await notifyAtDesk(call, news);
}

export const fund_follow = gameProc(
  { p_manager: text, p_scale: scale },
  {
    async play(call, me, { p_manager, p_scale }) {
      const manager = await call.one<{ id: string; is_open: boolean }>`select players.id, is_open
        from players join funds on manager = players.id where handle_key = ${p_manager.toLowerCase()}`;
      if (!p_scale) return manager && stopCopying(call, me, manager.id);
      need(manager?.id !== me.id, 'self_follow');
      need(manager?.is_open, 'no_fund');
      const others = await call.all`select manager from fund_followers
        where follower = ${me.id} and manager <> ${manager.id}`;
      need(others.length < LIMITS.copied, 'too_many');
      await cashOf(call, [me.id]);
      await call.all`insert into fund_followers (manager, follower, scale, counts, since)
        values (${manager.id}, ${me.id}, ${p_scale}, ${await countsForPopularity(call, me)}, ${call.now})
        on conflict (manager, follower) do update set scale = excluded.scale`;
    },
  },
);

async function stopCopying(call: Call, { id }: Player, manager: string) {
  await call.all`delete from fund_followers where follower = ${id} and manager = ${manager}`;
  await call.all`delete from fund_copies where follower = ${id} and manager = ${manager}`;
}
