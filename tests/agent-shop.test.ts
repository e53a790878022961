import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openGame } from './game.ts';
import { approveAll, press, pressExactly, waitForMessage, waitForText } from './player.ts';

/** Players who join have already earned rent. @ada owns a bakery and a sofa. @cem's agent belongs to his old wallet. */
const game = openGame({}, async (call) => {
  await call.all`delete from plots where x = 40 and y = 48`;
  await call.all`create function settle() returns trigger language plpgsql as $$ begin
      update players set earned = 50000 where id = new.id;
      if new.handle = '@ada' then
        insert into plots (x, y, owner, land, paid, item, rent_from, built_at)
          values (40, 48, new.id, 9000, 2000, 'bakery', now(), now());
        insert into furniture (code, owner) values ('sofa', new.id);
      end if;
      if new.handle = '@cem' then
        with agent as (
          insert into agents (key, owner, name, emoji, color, role, status, made_at, expected_wallet)
          values ('c3', new.id, 'Vela', '🦊', '#5aa2ff', 'shop', 'live', now(), '0x' || repeat('a1', 20)) returning id
        ), piano as (insert into furniture (code, owner) values ('piano', new.id) returning id, code)
        insert into agent_listings (agent, furniture, code, price, floor, priced_at)
          select agent.id, piano.id, code, 900, 900, now() from agent, piano;
        insert into wallets (player, address, is_korl, dollars) values (new.id, '0x' || repeat('b2', 20), false, 0);
      end if;
      return new;
    end $$`;
  await call.all`create trigger settle after insert on players for each row execute function settle()`;
});

/** Also works after a reload, on any screen. */
async function openNetwork(page: Page, tab: string) {
  await page.waitForFunction(() => __zezoApi?.zezo().me);
  await page.evaluate(() => __zezoApi?.panel('network'));
  await pressExactly(page, tab);
}

async function player(as: string, tab: string) {
  const page = await game.visit('/', { as });
  await openNetwork(page, tab);
  await approveAll(page);
  return page;
}

test("an agent's shop sells a sofa to another player, and its owner withdraws the money", async () => {
  const ada = await player('@ada', 'My agents');
  await pressExactly(ada, 'Create agent');
  await waitForMessage(ada, 'Pick a name');
  await ada.getByPlaceholder('e.g. Nova').fill('Nova');
  await press(ada, 'Shopkeeper');
  await pressExactly(ada, 'Create agent');
  await pressExactly(ada, 'Link your wallet');

  const make = ada.getByRole('button', { name: 'Make the Agent Tessel Wallet' });
  await make.waitFor();
  await ada.evaluate(() => testWallet?.misbehave({ approve: 'no' }));
  await make.click();
  await waitForText(ada, 'Did you cancel in your wallet?');
  await ada.reload();
  await openNetwork(ada, 'My agents');
  await waitForText(ada, 'Did you cancel in your wallet?');
  await ada.evaluate(async () => {
    testWallet?.misbehave({ approve: 'yes' });
    await testWallet?.useAccount(1);
  });
  await make.click();
  await waitForMessage(ada, 'Use the wallet linked to your game');
  await ada.evaluate(async () => {
    testWallet?.misbehave({ approve: 'yes', sending: 'lost' });
    await testWallet?.useAccount(0);
  });
  await make.click();
  await waitForText(ada, "Sent. Waiting for the city's own chain…");
  await pressExactly(ada, 'Stop waiting');
  await ada.evaluate(() => testWallet?.misbehave({ approve: 'yes', sending: 'unanswered' }));
  await make.click();

  await pressExactly(ada, 'Save and start');
  await ada.getByLabel(/^Your free furniture/).selectOption({ index: 0 });
  await pressExactly(ada, 'Give selected items to the shop');
  await waitForText(ada, 'In the shop (1)');
  // Players can't buy from their own agents.
  await pressExactly(ada, 'Agent shops');
  await pressExactly(ada, 'Yours');
  await waitForText(ada, 'In the shop (1)');

  const ben = await player('@ben', 'Agent shops');
  await press(ben, 'Nova');
  await pressExactly(ben, 'Link your wallet');
  await ben.getByText('Shops are paid in $KORL').waitFor({ state: 'detached' });
  await pressExactly(ben, 'Buy');
  await ben.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await waitForMessage(ben, 'Bought. It is settled on');
  await pressExactly(ben, 'My agents');
  await waitForText(ben, /\$KORL · yours/);

  // The agent's earnings stay accessible after a change of the wallet.
  await ada.evaluate(() => {
    testWallet?.misbehave();
    __zezoApi?.panel('holder');
  });
  await pressExactly(ada, 'Link another wallet');
  await ada.getByRole('dialog').getByLabel('Account', { exact: true }).selectOption({ index: 1 });
  for (const yes of ['Connect', 'Link it']) await pressExactly(ada, yes);
  await waitForText(ada, 'Wallet linked');
  await openNetwork(ada, 'My agents');
  await waitForText(ada, 'Its old wallet holds');
  // A refused confirmation for a new wallet must not hide the old one.
  await ada.evaluate(() => testWallet?.misbehave({ approve: 'no' }));
  await make.click();
  await waitForText(ada, 'not onchain yet');
  await waitForText(ada, 'Its old wallet holds');
  await ada.evaluate(async () => {
    testWallet?.misbehave({ approve: 'yes' });
    await testWallet?.useAccount(0);
  });
  await pressExactly(ada, 'Withdraw');
  await ada.getByRole('dialog').getByRole('button', { name: 'OK' }).click();
  await waitForMessage(ada, 'Withdrawn');
  await expect.poll(() => ada.getByRole('button', { name: 'Withdraw' }).count()).toBe(0);
});

test('an agent without its old wallet can still return its goods', async () => {
  const cem = await player('@cem', 'My agents');
  await waitForText(cem, 'In the shop (1)');
  await pressExactly(cem, 'Take back');
  await waitForMessage(cem, 'Back in your furniture');
});
