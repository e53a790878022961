import { type Hex, parseEther } from 'viem';
import { beforeEach, expect, test } from 'vitest';
import { CreationsAbi, NftMarketAbi } from '../../../contracts/abi.ts';
import { playerOf } from '../../city/coins/debts.ts';
import { giveBoost } from '../../city/creations/boosts.ts';
import { worksInTurn } from '../../city/creations/minting.ts';
import { endedNotices, newNotices } from '../../city/players/notices.ts';
import type { ServerContext } from '../../define.ts';
import { contextOn, testChain } from '../../testing/chain.ts';
import { type Caller, testCity } from '../../testing/city.ts';
import { linkWallet, type Wallet, walletWithKorl } from '../../testing/wallets.ts';
import { waitForMonday } from '../../testing/week.ts';
import { neighboursWorks } from './neighbours-works.ts';

const city = testCity({ isPlayMoney: true });
let chain: Awaited<ReturnType<typeof testChain>>;
let context: ServerContext;
let anna: Caller;
let ben: Caller;
let annas: Wallet;
let bens: Wallet;

const PNG =
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

beforeEach(async () => {
  [anna, ben] = await city.players('@Anna', '@Ben');
  chain = await testChain();
  context = contextOn(chain, city);
  [annas, bens] = [await fundedWallet(), await fundedWallet()];
  await linkWallet(city, anna, annas);
});

/** Creates a wallet with $KORL. The market can use its coins and its works. */
async function fundedWallet() {
  const { creations, creationMarket } = chain.contracts;
  const wallet = await walletWithKorl(chain, creationMarket);
  const approve = { address: creations, abi: CreationsAbi, functionName: 'setApprovalForAll' } as const;
  await wallet.writeContract({ ...approve, args: [creationMarket, true] });
  return wallet;
}

async function draft(maker: Caller, name = 'Two ducks', kind: 'nft' | 'house' = 'nft') {
  const p_data = kind === 'nft' ? { w: 4, h: 3 } : { f: [[1, 1, 'f_wood']] };
  const work = { p_kind: kind, p_name: name, p_data, p_thumb: `data:image/png;base64,${PNG}` };
  return (await maker.empire_cr_save(work)).id;
}

async function mint(wallet: Wallet, id: number) {
  const { creations: address } = chain.contracts;
  const args = [BigInt(id), 3, 0n] as const;
  await wallet.writeContract({ address, abi: CreationsAbi, functionName: 'create', args });
  await context.chain.catchUp();
}

async function trade(wallet: Wallet, functionName: string, token: number, ...rest: (bigint | Hex)[]) {
  const { creations, creationMarket: address } = chain.contracts;
  const call = { address, abi: NftMarketAbi, functionName, args: [creations, BigInt(token), ...rest] };
  await wallet.writeContract(call as never);
  await context.chain.catchUp();
}

test("only the maker's wallet can mint a draft, even if linked later", async () => {
  const [ducks, geese] = [await draft(anna), await draft(ben, 'Geese')];
  await mint(bens, ducks);
  expect((await anna.empire_cr_mine()).drafts, 'a stranger has named its number').toHaveLength(1);
  await mint(annas, ducks);
  const { drafts, owned } = await anna.empire_cr_mine();
  expect([drafts, owned]).toMatchObject([[], [{ id: ducks, token: 2, owner: 'Anna', owned: true }]]);
  await expect(anna.empire_cr_delete({ p_id: ducks })).rejects.toThrow('on_chain');

  await mint(bens, geese);
  await ben.empire_cr_delete({ p_id: geese });
  expect((await ben.empire_cr_market({})).items).toHaveLength(1);
  await linkWallet(city, ben, bens);
  expect((await ben.empire_cr_mine()).owned, 'also one that was thrown away meanwhile').toMatchObject([
    { id: geese, name: 'Geese', owned: true },
  ]);
});

test('every list agrees with the chain while a work is bid for, sold and sold again', async () => {
  await linkWallet(city, ben, bens);
  const id = await draft(anna);
  await mint(annas, id);
  await trade(annas, 'list', 1, parseEther('100.5'));
  const [item] = (await ben.empire_cr_market({})).items;
  expect(item).toMatchObject({ price: 100.5, wei: String(parseEther('100.5')), owned: false });
  const { bidding } = await ben.empire_me();
  await trade(bens, 'makeOffer', 1, parseEther('60'));
  expect([bidding, (await ben.empire_me()).bidding], 'the menu leads him there').toEqual([false, true]);
  expect((await anna.empire_cr_mine()).owned).toMatchObject([
    { best_offer: 60, offers: [{ amount: 60, who: '@Ben', bidder: bens.account.address.toLowerCase() }] },
  ]);
  expect(await ben.empire_cr_bids()).toMatchObject([{ id, my_offer: 60 }]);
  await trade(annas, 'acceptOffer', 1, bens.account.address, parseEther('60'));
  expect(await ben.empire_cr_bids()).toEqual([]);
  expect((await anna.empire_cr_market({})).items).toMatchObject([
    { creator: 'Anna', owner: 'Ben', price: null, best_offer: null, my_offer: null },
  ]);
  await trade(bens, 'list', 1, parseEther('200'));
  await trade(annas, 'buy', 1, parseEther('200'));
  expect((await anna.empire_cr_mine()).owned).toMatchObject([{ id, owner: 'Anna', price: null }]);
});

test("buyers see the limit of their play money, and can't be asked for more", async () => {
  await linkWallet(city, ben, bens);
  const id = await draft(anna);
  await mint(annas, id);
  await trade(annas, 'list', 1, parseEther('500'));
  const most = async () => (await ben.empire_cr_market({})).items[0]?.most ?? Number.NaN;
  expect(await most()).toBe(0);
  const mayBuy = (p_korl?: number) =>
    ben.empire_token_may_buy({ p_contract: 'creations', p_token: 1, ...(p_korl && { p_korl }) });
  await expect(mayBuy()).rejects.toThrow('play_money');
  await anna.empire_pet_buy({ p_code: 'rabbit' });
  const [pet] = await anna.empire_pets_me();
  const rabbit = { p_kind: 'pet', p_id: pet?.id ?? 0 };
  const bid = ben.empire_offer_make({ ...rabbit, p_currency: 'korl', p_price: 100_000 });
  await expect(bid).rejects.toThrow('play_money');
  await city.atomic((call) => call.all`update players set earned = 1000000`);
  const now = await most();
  expect(now).toBeGreaterThan(500);
  await mayBuy();
  const dear = Math.ceil(now * 1.1);
  await expect(mayBuy(dear), 'as an offer that nobody could accept').rejects.toThrow('play_money');
  await city.atomic(
    (call) => call.all`insert into favours (player, amount, ever, at)
    select id, ${now}, 0, now() from players where handle = '@Anna'`,
  );
  const work = await anna.empire_fair_prices({ p_kind: 'creations', p_id: 1 });
  expect(work, 'also after a good sale, which will be forgotten').toEqual({ least: 1, most: now });
  await city.atomic((call) => call.all`delete from favours`);
  const deed = await anna.empire_fair_prices({ p_kind: 'deeds', p_id: 4001 });
  expect(deed.least).toBe(250_000);
  expect(deed.most - deed.least, 'what others may give her').toBeLessThanOrEqual(now);
  await trade(annas, 'list', 1, parseEther(String(dear)));
  await expect(mayBuy()).rejects.toThrow('play_money');
});

test('makers get first-time rewards once, and all sides get notices of sales', async () => {
  await linkWallet(city, ben, bens);
  const cid = await fundedWallet();
  const [, , third] = await city.players('@Dora', '@Emil', '@Cid');
  await linkWallet(city, third, cid);
  const coins = async (player: Caller) => (await player.empire_me()).balance;
  const before = await coins(anna);
  const [one, two] = [await draft(anna), await draft(anna, 'Geese')];
  await mint(annas, one);
  await mint(annas, two);
  expect(await coins(anna)).toBe(before + 1_500);
  await trade(cid, 'makeOffer', 1, parseEther('60'));
  for (const token of [1, 2]) {
    await trade(annas, 'list', token, parseEther('100'));
    await trade(bens, 'buy', token, parseEther('100'));
  }
  expect(await coins(anna)).toBe(before + 4_500);
  expect(await anna.empire_cr_mine()).toMatchObject({ firstMint: 0, firstSale: 0 });
  await trade(bens, 'acceptOffer', 1, cid.account.address, parseEther('60'));
  const notices = await city.atomic(
    (call) => call.all<{ line: string }>`select handle || ': ' || text as line from notices
      join players on players.id = player order by notices.id`,
  );
  expect(notices.map(({ line }) => line)).toEqual([
    '@Anna: 1,500 coins for your first creation onchain.',
    '@Anna: @Ben bought "Two ducks" from you for 100 $KORL.',
    '@Anna: 3,000 coins for your first creation sold.',
    '@Anna: @Ben bought "Geese" from you for 100 $KORL.',
    '@Ben: @Cid bought "Two ducks" from you for 60 $KORL.',
    '@Anna: Your "Two ducks" was sold again for 60 $KORL. 2.5% of that is yours.',
    '@Cid: Your offer of 60 $KORL for "Two ducks" was accepted. It is yours now.',
  ]);
});

test('outbid players are reminded of a sold work until they have their $KORL back', async () => {
  await linkWallet(city, ben, bens);
  await mint(annas, await draft(anna));
  await trade(bens, 'makeOffer', 1, parseEther('60'));
  await trade(annas, 'list', 1, parseEther('100'));
  await trade(await fundedWallet(), 'buy', 1, parseEther('100'));
  const notices = await city.atomic((call) => newNotices(call, ben as never));
  const text = expect.stringContaining('Your 60 $KORL still waits there');
  expect(notices, 'with the way to the market, where they can cancel').toMatchObject([
    { text, screen: 'offers' },
  ]);
  const settled = () => city.atomic((call) => endedNotices(call, ben as never));
  expect(await settled()).toEqual([]);
  await trade(bens, 'cancelOffer', 1);
  expect(await settled(), 'Home goes on telling of them').toHaveLength(1);
});

test("AI players' works are sold one by one, for the city", async () => {
  await neighboursWorks.runWithContext(context);
  await neighboursWorks.runWithContext(context);
  const { items } = await anna.empire_cr_market({});
  expect(items).toMatchObject([
    { name: 'The Meeting Room', owner: 'Korl Zezo', creator: 'NapBeforeNine' },
    { name: 'He Said Up', owner: 'Korl Zezo', price: 6_000, thumb: '/vobblehall/gallery/he-said-up.png' },
  ]);
  await trade(annas, 'buy', 1, parseEther('6000'));
  expect((await anna.empire_cr_mine()).owned).toMatchObject([{ name: 'He Said Up', owner: 'Anna' }]);
});

test('works beyond the weekly limit stay off the market', async () => {
  for (const name of ['One', 'Two', 'Three', 'Four']) await mint(annas, await draft(anna, name, 'house'));
  expect(await anna.empire_cr_quota_me()).toMatchObject({ house: 3, house_max: 3 });
  expect((await ben.empire_cr_market({})).items.map(({ name }) => name)).toEqual(['Three', 'Two', 'One']);
  expect((await anna.empire_cr_mine()).owned).toMatchObject([{ name: 'Four', waits: true }, {}, {}, {}]);

  const price = (player: Caller, p_code: string, p_listing?: number) =>
    player.empire_korl_intent({ p_kind: 'perk', p_code, ...(p_listing && { p_listing }) });
  const buy = async (code: string, listing?: number) => {
    await price(anna, code, listing);
    await city.atomic(async (call) =>
      giveBoost(call, await playerOf(call, anna.id), { code, listing: listing ?? null }),
    );
  };
  await buy('mint_house');
  const [one] = (await anna.empire_cr_mine()).owned.slice(-1);
  await buy('feature', one?.id);
  await buy('mint_house');
  await expect(buy('mint_house'), 'while there is room').rejects.toThrow('cr_room');
  await expect(price(ben, 'feature', one?.id)).rejects.toThrow('not_owner');
  const items = (await ben.empire_cr_market({})).items;
  expect(
    items.map(({ name }) => name),
    'the one in the Spotlight first',
  ).toEqual(['One', 'Four', 'Three', 'Two']);
});

test('an extra slot shows the work that it was paid for', async () => {
  for (const name of ['One', 'Two', 'Three', 'Four', 'Five'])
    await mint(annas, await draft(anna, name, 'house'));
  const [five] = (await anna.empire_cr_mine()).owned;
  expect(five).toMatchObject({ name: 'Five', waits: true });
  await city.atomic(async (call) =>
    giveBoost(call, await playerOf(call, anna.id), { code: 'mint_house', listing: Number(five?.id) }),
  );
  const { items } = await ben.empire_cr_market({});
  expect(items.map(({ name }) => name)).toEqual(['Five', 'Three', 'Two', 'One']);
});

test('a work beyond the limit enters the market next week', async () => {
  for (const name of ['One', 'Two', 'Three', 'Four', 'Five', 'Six', 'Seven'])
    await mint(annas, await draft(anna, name, 'house'));
  await waitForMonday(city);
  await city.atomic(worksInTurn.run);
  const { items } = await ben.empire_cr_market({});
  expect(items.map(({ name }) => name).sort()).toEqual(['Five', 'Four', 'One', 'Six', 'Three', 'Two']);
  expect(await anna.empire_cr_quota_me()).toMatchObject({ house: 3, house_max: 3 });
});
