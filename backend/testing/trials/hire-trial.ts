import type pg from 'pg';
import { type Hex, zeroAddress } from 'viem';
import { generatePrivateKey } from 'viem/accounts';
import { HireEscrowAbi } from '../../../contracts/abi.ts';
import type { HireStart } from '../../../records/agents/hire.ts';
import { hashed } from '../../call.ts';
import { LOCAL_CHAIN } from '../../chain/local/local-chain.ts';
import { copyOfTheCity } from '../founded-city.ts';
import { type RunningServer, startServer } from '../running-server.ts';
import { killWhileBusy } from './kills.ts';
import { newPayer, type Payer, settingsOf, walletAt } from './payment-trial.ts';

const gas = 500_000n;

interface Client extends Payer {
  handle: string;
}

/** Hires an adviser for $KORL or AVAX. Only reports some of the payments to the city. */
async function hire(server: RunningServer, { handle, key }: Client, index: number) {
  const data = {
    slug: index % 3 ? 'aunt-upgrade' : 'gwen-goals',
    cur: index % 2 ? 'avax' : 'korl',
    input: { player_handle: handle },
    view_key_hash: hashed('key'),
  };
  const order = await server.ask<HireStart>('/functions/v1/agents', { action: 'hire_start', data });
  const { agent_id, ref, ref16, spec, deliver_by, quote, contract } = order;
  const wei = BigInt(quote.wei);
  await walletAt(server, key, LOCAL_CHAIN).writeContract({
    ...{ address: contract as Hex, abi: HireEscrowAbi, functionName: 'hire', gas },
    args: [BigInt(agent_id), ref16 as Hex, spec as Hex, BigInt(deliver_by), quote.token as Hex, wei],
    value: quote.token === zeroAddress ? wei : 0n,
  });
  if (index % 2) await server.ask('/functions/v1/agent-pay', { ref });
}

/** Counts the payments that the city has recorded, and those without an answer. */
async function storedTasks(pool: pg.Pool) {
  const { rows } = await pool.query<{ paid: number; open: number }>(`select count(*) as paid,
      count(*) filter (where delivered_at is null or outcome <> 'hired') as open from adviser_payments`);
  return rows[0] ?? { paid: -1, open: -1 };
}

/** Repeatedly kills the server while players hire advisers. Returns the number of payments and of inconsistencies. */
export async function killWhileHiring(kills: number) {
  const city = await copyOfTheCity();
  const first = await startServer(city.settings);
  const escrow = (await settingsOf(first))('hireEscrow');
  const clients: Client[] = [];
  for (const handle of ['@Ada', '@Bea', '@Cem', '@Dot'])
    clients.push({ handle, ...(await newPayer(first, handle, escrow)) });

  let hires = 0;
  const server = await killWhileBusy({ kills, first, settings: city.settings }, clients, (open, client) =>
    hire(open, client, hires++),
  );
  const reader = walletAt(server, generatePrivateKey(), LOCAL_CHAIN);
  const contract = { address: escrow, abi: HireEscrowAbi, fromBlock: 0n } as const;
  const count = async (eventName: 'Hired' | 'Delivered') =>
    (await reader.getContractEvents({ ...contract, eventName })).length;
  const hired = await count('Hired');
  for (let waits = 0; waits < 60 && (await count('Delivered')) < hired; waits++)
    await new Promise((done) => setTimeout(done, 2000));
  const delivered = await count('Delivered');
  // The city reads the latest blocks within seconds.
  await new Promise((done) => setTimeout(done, 15_000));
  await server.end();
  const { pool, close } = await city.open();
  const { paid, open } = await storedTasks(pool);
  await close();
  await city.remove();
  return { hired, faults: Math.abs(hired - paid) + Math.abs(hired - delivered) + open };
}
