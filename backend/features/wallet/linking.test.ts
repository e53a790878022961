import { generatePrivateKey, privateKeyToAccount } from 'viem/accounts';
import { expect, test } from 'vitest';
import type { MeRecord } from '../../../records/city.ts';
import type { Perks } from '../../../records/wallet/holdings.ts';
import { testServer } from '../../testing/city.ts';
import { browserOn, tokenIn } from '../../testing/on-x.ts';

const server = testServer();

function newWallet() {
  return privateKeyToAccount(generatePrivateKey());
}

async function proof(
  handle: string,
  wallet = newWallet(),
  issued = Date.now(),
  title = 'KORLAN Korl Zezo wallet',
) {
  const address = wallet.address.toLowerCase();
  const lines = [title, `Handle: ${handle}`, `Wallet: ${address}`];
  const message = [...lines, `Issued: ${new Date(issued).toISOString()}`].join('\n');
  return { action: 'link', address, message, signature: await wallet.signMessage({ message }) };
}

function ask(body: object, token?: string) {
  return server.running.ask<Perks>('/functions/v1/zezo-wallet', body, token);
}

test('linking a wallet raises the rent, and brings play money once per player', async () => {
  const { access_token: token } = await server.running.join('@Anna');
  await expect(ask({ action: 'me' }, token)).rejects.toThrow('no_wallet');
  const first = await proof('@Anna');
  await ask(first, token);
  const me = await server.running.ask<MeRecord>('/rest/v1/rpc/empire_me', {}, token);
  const perks = { wallet: first.address, hold: 250_000, tier: 1, lockmult: 1, mult: 1.05 };
  expect(me).toMatchObject({ wallet: first.address, perks });
  expect(await ask({ action: 'me' }, token)).toMatchObject(perks);
  expect(await ask(await proof('@Anna'), token)).toMatchObject({ hold: 0, tier: 0 });
});

test('a signed message works once, for ten minutes, for its own player and wallet', async () => {
  const { access_token: ben } = await server.running.join('@Ben');
  const { access_token: cleo } = await server.running.join('@Cleo');
  const wallet = newWallet();
  const old = Date.now() - 10 * 60_000;
  const linked = await proof('@Ben', wallet);
  const refusals: [object, string | undefined, string][] = [
    [linked, undefined, 'sign_in'],
    [linked, cleo, 'bad_signature'],
    [{ ...linked, signature: (await proof('@Ben')).signature }, ben, 'bad_signature'],
    [{ ...linked, address: newWallet().address.toLowerCase() }, ben, 'bad_signature'],
    [{ ...linked, message: 'Issued: today' }, ben, 'bad_signature'],
    [{ ...linked, signature: '0x12' }, ben, 'bad_signature'],
    [await proof('@Ben', wallet, old), ben, 'expired'],
  ];
  for (const [body, token, refusal] of refusals) await expect(ask(body, token)).rejects.toThrow(refusal);
  await ask(linked, ben);
  await expect(ask(linked, ben)).rejects.toThrow('expired');
  await expect(ask(await proof('@Cleo', wallet), cleo)).rejects.toThrow('wallet_in_use');
});

test('prizes follow the wallet that is linked, until the player chooses one for them', async () => {
  const token = tokenIn(await browserOn(server)('dora'));
  const { handle } = await server.running.ask<{ handle: string }>('/rest/v1/rpc/korl_login', {}, token);
  const prizesGoTo = () => server.running.ask('/rest/v1/rpc/my_wallet', {}, token);
  for (let wallet = 0; wallet < 2; wallet++) {
    const linked = await proof(handle);
    await ask(linked, token);
    expect(await prizesGoTo()).toBe(linked.address);
  }
  const chosen = await proof(handle, newWallet(), Date.now(), 'KORLAN wallet link');
  await server.running.ask('/functions/v1/wallet-link', chosen, token);
  await ask(await proof(handle), token);
  expect(await prizesGoTo()).toBe(chosen.address);
});
