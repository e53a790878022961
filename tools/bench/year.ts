import fs from 'node:fs';
import type { Hex } from 'viem';
import { LOCAL_CHAIN } from '../../backend/chain/local/local-chain.ts';
import type { Database } from '../../backend/database/database.ts';
import { openStore } from '../../backend/store.ts';
import { fillWallets } from './chain.ts';

const folder = 'tools/bench/year';

/** Fills a city with accounts, and with everything that they leave behind in a year of play. */
export async function letAYearPass(database: Database, accounts: number) {
  const client = await database.pool.connect();
  await client.query(`create schema crowd; set search_path = public, crowd;
    create function crowd.size() returns int language sql immutable as 'select ${accounts}';
    create function crowd.someone(n bigint) returns text language sql immutable as $$ select 'p' || 1 + n % ${accounts} $$;
    create function crowd.wallet_of(n bigint) returns text language sql immutable
      as $$ select '0x' || md5('wallet' || n) || left(md5('its end' || n), 8) $$;
    create function crowd.local_chain() returns int language sql immutable as 'select ${LOCAL_CHAIN}'`);
  for (const file of fs.readdirSync(folder).sort())
    await client.query(fs.readFileSync(`${folder}/${file}`, 'utf8')).catch((error) => {
      throw new Error(`${folder}/${file}: ${error.message}`, { cause: error });
    });
  const { rows } = await client.query<{ address: Hex }>('select address from crowd.linked');
  await client.query('drop schema crowd cascade');
  await client.query('reset search_path');
  client.release();
  await fillWallets(
    openStore(database),
    rows.map(({ address }) => address),
  );
  await database.pool.query('vacuum analyze');
}
