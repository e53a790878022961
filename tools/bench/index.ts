import { foundCity } from '../../backend/testing/founded-city.ts';
import { agents } from './agents.ts';
import { atRest } from './at-rest.ts';
import { bigCity } from './big-city.ts';
import { busyCity } from './busy-city.ts';
import { chain } from './chain.ts';
import { clanWars } from './clan-wars.ts';
import { clans } from './clans.ts';
import { crowd } from './crowd.ts';
import { copying, desk } from './desk.ts';
import { furnishing } from './furnishing.ts';
import { guests } from './guests.ts';
import { hires } from './hires.ts';
import { hotel } from './hotel.ts';
import { housesIn3d } from './houses-in-3d.ts';
import { kills } from './kills.ts';
import { languages } from './languages.ts';
import { listeners } from './listeners.ts';
import { map } from './map.ts';
import { marketplace } from './marketplace.ts';
import { memory } from './memory.ts';
import { news } from './news.ts';
import { pageStart } from './page-start.ts';
import { painting } from './painting.ts';
import { payments } from './payments.ts';
import { predictions } from './predictions.ts';
import { rendering } from './rendering.ts';
import { routes } from './routes.ts';
import { server } from './server.ts';
import { zezoExchange } from './zezo-exchange.ts';

const measures: Record<string, () => Promise<void>> = {
  server,
  crowd,
  guests,
  routes,
  'big-city': bigCity,
  'page-start': pageStart,
  news,
  listeners,
  languages,
  map,
  'at-rest': atRest,
  'busy-city': busyCity,
  marketplace,
  clans,
  'clan-wars': clanWars,
  hotel,
  furnishing,
  'houses-in-3d': housesIn3d,
  painting,
  rendering,
  memory,
  kills,
  payments,
  chain,
  'zezo-exchange': zezoExchange,
  hires,
  desk,
  copying,
  predictions,
  agents,
};

const chosen = process.argv.slice(2);
await foundCity();
for (const [name, measure] of Object.entries(measures)) {
  if (chosen.length && !chosen.includes(name)) continue;
  console.log(`\n${name}`);
  await measure();
}
