import { firstLeaders } from './city/clans/first-leaders.ts';
import { incomeSoFar } from './city/coins/income.ts';
import { catalogue, firstCity } from './city/founding/seeds.ts';
import { furnitureStore } from './city/furnishing/catalogue.ts';
import { neighboursEditions } from './city/furnishing/nft-studio/neighbours-editions.ts';
import { lakeNeighbours } from './city/lakes/first-residents.ts';
import { lakeHosts } from './city/lakes/parties.ts';
import { neighboursCities } from './city/my-zezo/first-cities.ts';
import { blocksForClans } from './city/neighbours/blocks-for-clans.ts';
import { firstOffers } from './city/neighbours/business.ts';
import { landForTheCity } from './city/neighbours/buying-out.ts';
import { aiTraderClans } from './city/neighbours/clans/ai-clans.ts';
import { firstPets, gardenPets } from './city/neighbours/first-pets.ts';
import { townHouses } from './city/neighbours/first-town-houses.ts';
import { friendships } from './city/neighbours/friendships.ts';
import { firstVault } from './city/neighbours/hot-spots.ts';
import { islanders } from './city/neighbours/islanders.ts';
import { firstWords } from './city/neighbours/out-and-about/channel-talks.ts';
import { meetingPlaces } from './city/neighbours/out-and-about/meeting-places.ts';
import { firstCraft } from './city/neighbours/out-and-about/on-the-water.ts';
import { neighboursParks } from './city/park/first-parks.ts';
import { parkShop, recountedParks } from './city/park/parks.ts';
import { petShop } from './city/players/pets.ts';
import { standstill } from './city/standstills.ts';
import { exchange } from './city/stock-exchange/prices.ts';
import { villageResidents } from './city/village/residents.ts';
import { limited } from './city/wallet/editions.ts';
import { firstStandingShops, firstWorths } from './city/worths.ts';
import { advisersForHire } from './features/agents/hire/advisers.ts';
import { firstAgents } from './features/agents/network/city-agents.ts';
import { neighboursAgents } from './features/agents/work/neighbours.ts';
import { debtorsTills } from './features/land/bailiff.ts';
import { firstCoins } from './features/leisure/golden-coins.ts';
import { firstJobs } from './features/leisure/jobs.ts';
import { firstMenus } from './features/leisure/menus.ts';
import { foodCatalogue } from './features/leisure/pantry.ts';
import { firstStalls } from './features/leisure/stalls.ts';
import { neighboursOrders } from './features/leisure/supply/neighbours.ts';
import { firstTalks } from './features/players/chat/first-talks.ts';
import { firstLooks } from './features/players/looks.ts';
import { styles } from './features/players/styles.ts';
import { firstVentures } from './features/trading/create/ai-traders.ts';
import { firstMemes } from './features/trading/memes/ai-traders.ts';

/** Creates a new city, in this order. */
export const seeds = {
  catalogue,
  foodCatalogue,
  petShop,
  furnitureStore,
  parkShop,
  advisersForHire,
  limited,
  firstCity,
  firstLeaders,
  landForTheCity,
  meetingPlaces,
  blocksForClans,
  islanders,
  lakeNeighbours,
  lakeHosts,
  villageResidents,
  neighboursParks,
  neighboursCities,
  firstStalls,
  townHouses,
  firstOffers,
  firstJobs,
  firstMenus,
  neighboursOrders,
  neighboursAgents,
  firstPets,
  gardenPets,
  firstCoins,
  aiTraderClans,
  firstVault,
  neighboursEditions,
  firstCraft,
  firstTalks,
  friendships,
  firstWords,
  styles,
  firstLooks,
  exchange,
  firstAgents,
  firstMemes,
  firstVentures,
  firstWorths,
  firstStandingShops,
  incomeSoFar,
  debtorsTills,
  recountedParks,
  standstill,
};
