/** How far players are with what goals ask for. */
export { clanJoined } from './city/clans/own-clan.ts';
export { skillLevels } from './city/earning/skills.ts';
export { chaptersRead } from './city/earning/story.ts';
export { empireSize } from './city/empire.ts';
export { farMaps } from './city/far-maps/places.ts';
export { lakeLots } from './city/lakes/lots.ts';
export { villageHomes } from './city/village/homes.ts';
export { vehiclesOwned } from './features/garage/garage.ts';
export { questsExplored } from './features/guide/quests.ts';
export { likesGot } from './features/hall/likes.ts';
export { buildingsOwned, townLand } from './features/land/land.ts';
export { dollarsTraded } from './features/money/trading.ts';
export { followersOf } from './features/players/follows.ts';
export { korlBurned } from './features/wallet/burns.ts';
export { walletLinked } from './features/wallet/linking.ts';
export { daysSent } from './features/wallet/transfers.ts';
export { islandLand } from './features/worlds/island.ts';
export { parkMap, parkStandings } from './features/worlds/zire-vivi/running.ts';
