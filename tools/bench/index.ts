import { setup } from '../../backend/testing/founded-city.ts';
import { kills } from './kills.ts';
import { map } from './map.ts';
import { server } from './server.ts';

/** What can be measured. Each prints its own figures. */
const measures: Record<string, () => Promise<void>> = { server, map, kills };

const asked = process.argv.slice(2);
await setup();
for (const [name, measure] of Object.entries(measures)) {
  if (asked.length && !asked.includes(name)) continue;
  console.log(`\n${name}`);
  await measure();
}
