import { tournamentWeek } from '../../backend/features/contests/tournaments/scoring.ts';
import { whyNotEnter } from '../../vobblehall/features/contests/tournaments/open-card.ts';
import { compare } from './compare.ts';
import type { Setup } from './state.ts';

/** Some players are in a clan, have a theme park, or have already entered. */
const live: Setup = async (city, { id: player }, { is, one }) => {
  city.settings.tournaments = '0x1';
  await city.atomic(async (call) => {
    await tournamentWeek.run(call);
    if (is(0.5))
      await call.all`update players set clan = (select id from clans order by id offset ${one([0, 3])} limit 1),
          clan_since = '2020-01-01' where id = ${player}`;
    if (is(0.5)) {
      await call.insert('parks', [{ owner: player, fee: 0, day: '{}', till_at: call.now }]);
      await call.insert('park_items', [{ owner: player, code: 'tree', x: 1, y: 1, paid: 1 }]);
    }
    const entry = { player, wallet: player, ref: player, outcome: 'in', at: call.now, stake: 1 };
    const open = await call.all<{ id: number }>`select id from tournaments where status = 'open'`;
    const entered = is(0.3) ? open.slice(0, 1) : [];
    await call.insert(
      'tournament_entries',
      entered.map(({ id: tournament }) => ({ ...entry, tournament })),
    );
  });
};

compare(
  {
    async tourney_intent({ player, one }) {
      const list = await player.tourney_list();
      const open = list.list.filter(({ status }) => status === 'open');
      if (!open.length) return;
      const tournament = one(open);
      return [whyNotEnter(tournament, list), { p_tid: tournament.id }];
    },
  },
  live,
);
