import { expect, test } from 'vitest';
import { openGame } from './game.ts';

/** The first player to join owns a coffee shop that opens in ten minutes. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x = 40 and y = 40`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      insert into plots (x, y, owner, land, paid, item, rent_from, works, works_from, ready_at)
        values (40, 40, new.id, 9000, 2000, 'coffee', now(), 'build', now(), now() + interval '10 minutes')
        on conflict do nothing;
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

/** Opens the card of the site, on a page whose clock the test controls. */
async function watchSite(as: string) {
  // The fake clock only works if it is installed before the game's timers, so the first page is a small file.
  const page = await game.visit('/vobblehall/mossgate.webmanifest', {
    as,
    viewport: { width: 800, height: 600 },
  });
  await page.clock.install();
  // Prevents the server's real time from resetting the page's clock.
  await page.addInitScript(() => Object.defineProperty(window, 'korlAhead', { get: () => 0, set() {} }));
  await page.goto('/');
  await page.waitForFunction(() => window.__zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.select(40, 40));
  const card = page.locator('#ctile');
  await card.getByText(/Under construction · \d+m/).waitFor();
  return { page, card };
}

test('all players see a building site, which opens on time even while the server is down', async () => {
  const anna = await watchSite('@Anna');
  const ben = await watchSite('@Ben');
  const rush = { name: /Finish now · \d+ \$KORL/ };
  expect(await anna.card.getByRole('button', rush).count()).toBe(1);
  expect(await anna.card.getByRole('button', { name: 'Turn' }).count()).toBe(0);
  expect(await ben.card.getByRole('button', rush).count()).toBe(0);

  const notice = anna.page.getByText(/Your .+ is open!/).waitFor();
  await Promise.all([notice, anna.page.clock.fastForward('10:00')]);
  await anna.card.getByRole('button', { name: 'Turn' }).waitFor();
  await game.withoutNetwork(ben.page, async () => {
    await ben.page.clock.fastForward('10:00');
    await ben.card.getByText('Under construction').waitFor({ state: 'detached' });
  });
});
