import { expect, test } from 'vitest';
import { testCity } from '../../../testing/city.ts';
import { shareNetwork } from '../../../testing/households.ts';
import { waitForMonday } from '../../../testing/week.ts';
import { tournamentWeek } from './scoring.ts';

const city = testCity({ isPlayMoney: true });

test('nobody fills a pot with the play money of their other accounts', async () => {
  const [ada, spare, ben] = await city.players('@Ada', '@Ada2', '@Ben');
  await shareNetwork(city, ada, spare);
  await waitForMonday(city, 1);
  await city.atomic(tournamentWeek.run);
  city.settings.tournaments = '0x1';
  const { list } = await city.guest.tourney_list();
  const { id = 0 } = list.find(({ kind }) => kind === 'growth') ?? {};
  const entry = { tournament: id, player: ada.id, wallet: '0xada', ref: 'ada', outcome: 'in', stake: 1 };
  await city.atomic((call) => call.fill('tournament_entries', [{ ...entry, at: call.now }]));
  await expect(spare.tourney_intent({ p_tid: id })).rejects.toThrow('housemate_in');
  expect(await ben.tourney_intent({ p_tid: id })).toMatchObject({ tid: id });
});
