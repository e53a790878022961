import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';

/**
 * Players who join are past the story's first chapters, and have played on twelve days of this month. Those whose names
 * start with "lead" lead a clan.
 */
const game = openGame({}, async (call) => {
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      new.earned := 1000;
      if new.handle like '@lead%' then
        new.clan := (select min(id) from clans);
        new.clan_role := 'leader';
      end if;
      return new;
    end $$`;
  await call.all`create trigger settled before insert on players for each row execute function settle()`;
  await call.all`create function play() returns trigger language plpgsql as $$ begin
      insert into season_days
        select new.id, date_trunc('month', now() at time zone 'UTC')::date + day, kind
        from generate_series(1, 12) day, unnest(array['rent', 'bell', 'trade', 'gift']) kind;
      insert into paid_goals select new.id, 'story', '-infinity', n::text, 0, now() from generate_series(1, 3) n;
      return new;
    end $$`;
  await call.all`create trigger played after insert on players for each row execute function play()`;
});
const phone = { viewport: { width: 360, height: 640 }, isMobile: true, hasTouch: true };

async function open(page: Page, screen: string) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate((key) => __zezoApi?.panel(key), screen);
}

function press(page: Page, name: string | RegExp) {
  return page.locator('#cpanel, dialog').getByRole('button', { name }).first().click();
}

/** Converts local time to UTC. */
function utc(page: Page, time: string) {
  return page.evaluate((local) => new Date(local).toISOString(), time);
}

test('Home counts the rewards of the season, and its panel pays them', async () => {
  const page = await game.visit('/', { as: '@anna', ...phone });
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await press(page, 'Home');
  const tile = page.locator('.cghub [data-hub="season"]');
  await tile.getByText('12').waitFor();
  await tile.click();
  await page.getByText('Level 12', { exact: true }).waitFor();
  await press(page, 'Collect 12 rewards');
  await page.getByText(/coins from 12 rewards/).waitFor();
  await page.getByRole('button', { name: 'Nothing to collect yet' }).waitFor();
  await expect.poll(() => page.locator('.clevels30 .got').count()).toBe(12);
});

test('a clan plans a meetup in Amsterdam, and a player in Tokyo joins it', async () => {
  const leader = await game.visit('/', { as: '@leader', timezoneId: 'Europe/Amsterdam' });
  await open(leader, 'events');
  const [kind, map] = [
    leader.locator('.cplanning select').first(),
    leader.locator('.cplanning select').last(),
  ];
  await kind.selectOption('party');
  await map.selectOption('Zare Vurez');
  const planned = await leader.getByLabel('Start time').inputValue();
  await press(leader, 'Plan it');
  const own = leader.locator('.cevents li', { hasText: '@leader' });
  await own.getByText('Party at Zare Vurez').waitFor();
  await own.getByText(`, ${planned.slice(11)} ·`).waitFor();

  const guest = await game.visit('/', { as: '@kenji', timezoneId: 'Asia/Tokyo', ...phone });
  await open(guest, 'events');
  const meetup = guest.locator('.cevents li', { hasText: '@leader' });
  const inTokyo = await guest.evaluate(
    (time) => new Date(time).toTimeString().slice(0, 5),
    await utc(leader, planned),
  );
  expect(inTokyo).not.toBe(planned.slice(11));
  await meetup.getByText(`, ${inTokyo} ·`).waitFor();
  await meetup.getByRole('button', { name: "I'm going" }).click();
  await meetup.getByRole('button', { name: 'Going', exact: true }).waitFor();
  await meetup.getByTitle('Go to this map').click();
  await guest.waitForFunction(() => __zezoApi?.zezo().world === 1);

  await open(guest, 'events');
  const going = meetup.getByRole('button', { name: 'Going', exact: true });
  await going.waitFor();
  await open(leader, 'events');
  await leader.getByTitle('Remove this meetup').click();
  await leader.getByRole('dialog').getByRole('button', { name: 'Remove' }).click();
  await own.waitFor({ state: 'detached' });
  // If that took long, the list has already shown it.
  await going.click({ timeout: 5000 }).catch(() => {});
  await meetup.waitFor({ state: 'detached', timeout: 5000 });
});
