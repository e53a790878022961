import { encodeFunctionData, type Hex, parseEther } from 'viem';
import { generatePrivateKey } from 'viem/accounts';
import { expect, test } from 'vitest';
import {
  AgentWalletAbi,
  AgentWalletsAbi,
  CityPayAbi,
  CreationsAbi,
  DeedsAbi,
  ExchangeAbi,
  KorlAbi,
  KorlSwapAbi,
  NftMarketAbi,
  PalaceAbi,
} from '../../contracts/abi.ts';
import type { NetMe } from '../../records/agents/network.ts';
import type { PayIntent } from '../../records/wallet/payments.ts';
import { proofText } from '../../records/wallet/proof.ts';
import { ETHEREUM, LOCAL_CHAIN } from '../chain/local/local-chain.ts';
import { testServer } from '../testing/city.ts';
import { getPlayMoney, settingsOf, walletAt } from '../testing/trials/payment-trial.ts';

const server = testServer();

/** Creates a player with play money, on a device of their own or on a friend's. */
async function player(handle: string, device = handle) {
  const { running } = server;
  const { access_token: token } = await running.join(handle, device);
  const key = generatePrivateKey();
  const wallet = walletAt(running, key, LOCAL_CHAIN);
  const { address } = wallet.account;
  await getPlayMoney(running, wallet, handle, token);
  const order = () =>
    running.ask<PayIntent>('/rest/v1/rpc/empire_korl_intent', { p_kind: 'coins', p_code: '2' }, token);
  const call = <T>(name: string, args = {}) => running.ask<T>(`/rest/v1/rpc/${name}`, args, token);
  return { wallet, address, call, order, token, onEthereum: walletAt(running, key, ETHEREUM) };
}

type TestPlayer = Awaited<ReturnType<typeof player>>;
const gas = 600_000n;

test('play money is given to each person once, can’t be given away, and pays for its own player', async () => {
  const [anna, ben] = [await player('@Anna'), await player('@Ben')];
  const setting = await settingsOf(server.running);
  const [korlToken, cityPay, korlSwap] = [setting('korlToken'), setting('cityPay'), setting('korlSwap')];
  const balance = ({ address }: typeof anna) =>
    ben.wallet.readContract({ address: korlToken, abi: KorlAbi, functionName: 'balanceOf', args: [address] });
  const second = await player('@Anna2', '@Anna');
  expect([await balance(anna), await balance(ben), await balance(second)]).toEqual([
    parseEther('250000'),
    parseEther('250000'),
    0n,
  ]);

  const korl = (functionName: 'transfer' | 'approve', to: Hex) => ({
    to: korlToken,
    data: encodeFunctionData({ abi: KorlAbi, functionName, args: [to, parseEther('9')] }),
  });
  const buy = encodeFunctionData({ abi: KorlSwapAbi, functionName: 'buy', args: [anna.address, 0n] });
  const pay = ({ to, amount, ref }: PayIntent, payee = to) => {
    const args = [payee as Hex, parseEther(amount), `0x${ref}`] as const;
    return { to: cityPay, data: encodeFunctionData({ abi: CityPayAbi, functionName: 'pay', args }) };
  };
  const own = await ben.order();
  const dropped = await ben.call<PayIntent>('empire_korl_intent', { p_kind: 'vip' });
  await ben.call('empire_korl_drop', { p_ref: dropped.ref });
  const gift = 'It can’t be given away';
  const tricks: [object, string][] = [
    [{ to: anna.address, value: 1n }, gift],
    [korl('transfer', anna.address), gift],
    [korl('approve', anna.address), gift],
    [{ to: korlSwap, data: buy, value: 1n }, gift],
    [pay(await anna.order()), 'somebody else’s'],
    [pay(own, anna.address), 'no such payment'],
    [pay({ ...own, ref: '12'.repeat(16) }), 'no such payment'],
    [pay(dropped), 'no such payment'],
    [{ data: '0x00' }, gift],
  ];
  for (const [transaction, refusal] of tricks)
    await expect(ben.wallet.sendTransaction({ ...transaction, gas: 300_000n }), refusal).rejects.toThrow(
      refusal,
    );
  await expect(ben.onEthereum.sendTransaction({ to: anna.address, value: 1n, gas: 30_000n })).rejects.toThrow(
    gift,
  );

  await ben.wallet.sendTransaction({ ...korl('approve', cityPay), gas: 300_000n });
  expect(await balance(anna)).toBe(parseEther('250000'));
});

test('a wallet gets play money once, and only its first player can use it', async () => {
  const [eve, fay] = [await player('@Eve'), await player('@Fay')];
  const { running } = server;
  const korlToken = (await settingsOf(running))('korlToken');
  const { access_token: token } = await running.join('@Gus');
  await expect(getPlayMoney(running, eve.wallet, '@Gus', token)).rejects.toThrow('wallet_had');
  const balanceCall = {
    address: korlToken,
    abi: KorlAbi,
    functionName: 'balanceOf',
    args: [eve.address],
  } as const;
  expect(await eve.wallet.readContract(balanceCall)).toBe(parseEther('250000'));
  await expect(getPlayMoney(running, eve.wallet, '@Eve', token), 'a proof of somebody else').rejects.toThrow(
    'bad_signature',
  );
  const address = eve.address.toLowerCase();
  const message = proofText('KORLAN Korl Zezo wallet', '@Fay', address, Date.now());
  const proof = { address, message, signature: await eve.wallet.signMessage({ message }) };
  const link = running.ask('/functions/v1/zezo-wallet', { action: 'link', ...proof }, fay.token);
  await expect(link).rejects.toThrow('wallet_had');
});

test("purchases in play money can't be given away, or traded at unfair prices", async () => {
  const [hal, ida] = [await player('@Hal'), await player('@Ida')];
  const setting = await settingsOf(server.running);
  const [deeds, nftMarket, palaces] = [setting('deeds'), setting('nftMarket'), setting('palaces')];
  const [creations, creationMarket] = [setting('creations'), setting('creationMarket')];
  const [mansion, avax, worth] = [1001n, parseEther('1'), parseEther('60000')];
  const deed = { address: deeds, abi: DeedsAbi, gas } as const;
  const market = { address: nftMarket, abi: NftMarketAbi, gas } as const;
  const palace = { address: palaces, abi: PalaceAbi, gas } as const;
  const works = { address: creations, abi: CreationsAbi, gas } as const;
  const atWorks = { address: creationMarket, abi: NftMarketAbi, gas } as const;
  const holder = () => ida.wallet.readContract({ ...deed, functionName: 'ownerOf', args: [mansion] });
  const approve = ({ wallet }: TestPlayer, taker: Hex) =>
    wallet.writeContract({
      ...{ address: setting('korlToken'), abi: KorlAbi, gas },
      ...{ functionName: 'approve', args: [taker, parseEther('250000')] },
    });

  await hal.wallet.writeContract({ ...deed, functionName: 'buyWithAvax', args: [mansion], value: avax });
  const gift = [hal.address, ida.address, mansion] as const;
  const { wallet: hals } = hal;
  const list = (price: bigint) =>
    hals.writeContract({ ...market, functionName: 'list', args: [deeds, mansion, price] });
  const refused: [() => Promise<unknown>, string][] = [
    [() => hals.writeContract({ ...deed, functionName: 'transferFrom', args: gift }), 'given away'],
    [
      () => hals.writeContract({ ...deed, functionName: 'setApprovalForAll', args: [ida.address, true] }),
      'given away',
    ],
    [() => list(worth - 1n), 'less than 60,000 $KORL'],
    [
      () => hals.writeContract({ ...palace, functionName: 'list', args: [1n, 1n] }),
      'less than 300,000 $KORL',
    ],
  ];
  for (const [trick, refusal] of refused) await expect(trick(), refusal).rejects.toThrow(refusal);

  await hals.writeContract({ ...deed, functionName: 'setApprovalForAll', args: [nftMarket, true] });
  await approve(ida, nftMarket);
  const buy = (price: bigint) =>
    ida.wallet.writeContract({ ...market, functionName: 'buy', args: [deeds, mansion, price] });
  await list(4n * worth);
  await expect(buy(4n * worth)).rejects.toThrow('play_money');
  expect(await holder()).toBe(hal.address);
  await list(worth);
  await buy(worth);
  expect(await holder()).toBe(ida.address);

  // Players set the price of their works freely, so the whole price counts as a favour.
  await hals.writeContract({ ...works, functionName: 'create', args: [7n, 1, 0n] });
  await hals.writeContract({ ...works, functionName: 'setApprovalForAll', args: [creationMarket, true] });
  const token = await hals.readContract({ ...works, functionName: 'tokenOf', args: [hal.address, 7n] });
  const work = [creations, token, parseEther('100000')] as const;
  await hals.writeContract({ ...atWorks, functionName: 'list', args: work });
  await approve(ida, creationMarket);
  await expect(ida.wallet.writeContract({ ...atWorks, functionName: 'buy', args: work })).rejects.toThrow(
    'play_money',
  );
});

test("an agent can use its owner's play money, and only return it to them", async () => {
  const [cem, dot] = [await player('@Cem'), await player('@Dot')];
  const setting = await settingsOf(server.running);
  const [korlToken, agentWallets] = [setting('korlToken'), setting('agentWallets')];
  const [agentExchange, gas] = [setting('agentExchange'), 1_000_000n];
  const look = { p_name: 'Nova', p_role: 'shop', p_emoji: '🤖', p_color: '#3ad1a0' };
  await cem.call('net_create', look);
  const [agent] = (await cem.call<NetMe>('net_me')).agents;
  const salt = agent?.salt as Hex;
  const factory = { address: agentWallets, abi: AgentWalletsAbi } as const;
  const args = [cem.address, salt] as const;
  const agentWallet = await cem.wallet.readContract({ ...factory, functionName: 'predict', args });
  const fund = () => {
    const transferArgs = [agentWallet, parseEther('9')] as const;
    const sent = { functionName: 'transfer', args: transferArgs } as const;
    return cem.wallet.writeContract({ address: korlToken, abi: KorlAbi, gas, ...sent });
  };
  await expect(fund()).rejects.toThrow('given away');
  const limits = [salt, 'Nova', 1n, 1n, 4_000_000_000n] as const;
  await cem.wallet.writeContract({ ...factory, gas, functionName: 'create', args: limits });
  await server.running.ask('/functions/v1/zezo-deeds', {});
  await fund();

  const withdraw = (to: Hex) => {
    const withdrawArgs = [korlToken, to, parseEther('4')] as const;
    return encodeFunctionData({ abi: AgentWalletAbi, functionName: 'withdraw', args: withdrawArgs });
  };
  const exec = (to: Hex, inner: Hex) =>
    encodeFunctionData({ abi: AgentWalletAbi, functionName: 'exec', args: [to, 0n, inner] });
  const gift = [dot.address, parseEther('4')] as const;
  const transfer = encodeFunctionData({ abi: KorlAbi, functionName: 'transfer', args: gift });
  for (const data of [withdraw(dot.address), exec(korlToken, transfer)])
    await expect(cem.wallet.sendTransaction({ to: agentWallet, data, gas })).rejects.toThrow('given away');
  const none = [0n, 0n, 0n] as const;
  const rest = encodeFunctionData({ abi: ExchangeAbi, functionName: 'setMandate', args: none });
  for (const data of [withdraw(cem.address), exec(agentExchange, rest)])
    await cem.wallet.sendTransaction({ to: agentWallet, data, gas });
  const left = { functionName: 'balanceOf', args: [agentWallet] } as const;
  expect(await cem.wallet.readContract({ address: korlToken, abi: KorlAbi, ...left })).toBe(parseEther('5'));
});
