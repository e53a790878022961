/*
 * Fails when the clan size or battle points in the static page differ from the constants in
 * `clan.ts`.
 */
import fs from 'node:fs';
import { expect, test } from 'vitest';
import { battlePays, MAX_CLAN_MEMBERS } from './clan.ts';

// The path is relative, so tests must start in the folder that contains `page`.
test('the static texts of the page tell the rules of the weekly battle', () => {
  const html = fs.readFileSync('page/index.html', 'utf8');
  const { percent, tradingDay, prediction, mostPredictions } = battlePays;
  expect(html).toContain(`Team up with up to ${MAX_CLAN_MEMBERS} traders`);
  expect(html).toContain(
    `× ${percent}, plus ${tradingDay} per trading day and ${prediction} per prediction (max ${mostPredictions})`,
  );
});
