import * as badges from './core/badges/coming.ts';
import * as identityBar from './core/identity/identity-bar.ts';
import { zezoAppLogin } from './core/identity/phone-sign-in.ts';
import * as renamedGuest from './core/identity/renamed-guest.ts';
import * as signIn from './core/identity/sign-in.ts';
import { loadBots } from './core/identity/traders.ts';
import * as items from './core/items.ts';
import * as language from './core/language/page-texts.ts';
import * as loggingOut from './core/logging-out.ts';
import * as news from './core/news/news.ts';
import * as browserHistory from './core/page/browser-history.ts';
import * as canvasAccess from './core/page/canvas-access.ts';
import * as drawer from './core/page/drawer.ts';
import * as errorReports from './core/page/error-reports.ts';
import * as feedBlanker from './core/page/feed-blanker.ts';
import * as focusRing from './core/page/focus-ring.ts';
import * as glyphs from './core/page/glyphs.ts';
import * as growingFields from './core/page/growing-fields.ts';
import * as keyboard from './core/page/keyboard.ts';
import * as sliders from './core/page/sliders.ts';
import * as page from './core/page/start.ts';
import * as tabs from './core/page/tabs.ts';
import { part } from './core/parts.ts';
import * as playerSettings from './core/settings.ts';
import * as sounds from './core/sounds.ts';
import { type Features, startFeatures } from './core/start-features.ts';
import * as wallet from './core/wallet/provider.ts';
import * as hire from './features/agents/hire/hire.ts';
import * as agentHub from './features/agents/hub/hub.ts';
import * as agentNetwork from './features/agents/network/network.ts';
import * as agentsOnHome from './features/agents/on-home.ts';
import * as agentsOnTheMap from './features/agents/on-the-map/on-the-map.ts';
import * as agentsAtWork from './features/agents/work/work.ts';
import * as exchange from './features/agents/zezo-exchange/exchange.ts';
import * as advisor from './features/building/advisor.ts';
import * as bigBuildings from './features/building/big-buildings.ts';
import * as bigLots from './features/building/big-lots.ts';
import * as catalogue from './features/building/catalogue.ts';
import * as houseDesigner from './features/building/house-designer/designer.ts';
import * as houseOnCard from './features/building/house-designer/house-on-card.ts';
import * as shopUpgrade from './features/building/shop-upgrade.ts';
import * as siteCard from './features/building/sites/site-card.ts';
import * as siteSigns from './features/building/sites/site-signs.ts';
import * as buildingSites from './features/building/sites/sites.ts';
import * as clan from './features/clans/clan.ts';
import * as clanClash from './features/clans/clash/clash.ts';
import * as clansTab from './features/clans/tab/clans-tab.ts';
import * as warBlocks from './features/clans/war-blocks.ts';
import * as warBox from './features/clans/war-box.ts';
import * as clanWars from './features/clans/wars/wars.ts';
import * as bigGame from './features/contests/big-game.ts';
import * as weeklyPrizes from './features/contests/boards/weekly-prizes.ts';
import * as buildContest from './features/contests/build-contest.ts';
import * as leaderboard from './features/contests/leaderboard.ts';
import * as mostPowerful from './features/contests/most-powerful.ts';
import * as prizeBar from './features/contests/prizes/prize-bar.ts';
import * as season from './features/contests/season/season.ts';
import * as tournaments from './features/contests/tournaments/tournaments.ts';
import * as weeklyRace from './features/contests/weekly-race.ts';
import * as whatsOn from './features/contests/whats-on/whats-on.ts';
import * as builderCentre from './features/creations/centre/builder-centre.ts';
import * as worksInHouses from './features/creations/on-maps/in-houses.ts';
import * as worksOnMaps from './features/creations/on-maps/on-maps.ts';
import * as ownBuildings from './features/creations/on-maps/own-buildings.ts';
import * as homeEntrances from './features/furnishing/entrances.ts';
import * as nftStudio from './features/furnishing/nft-studio/nft-studio.ts';
import * as carDealer from './features/garage/dealer.ts';
import * as driveway from './features/garage/driveway.ts';
import * as celebrations from './features/guide/celebrations.ts';
import * as finishedGoals from './features/guide/finished.ts';
import * as guide from './features/guide/guide.ts';
import * as intro from './features/guide/intro.ts';
import * as mapHud from './features/guide/map-hud.ts';
import * as achievements from './features/guide/progress/achievements.ts';
import * as challenges from './features/guide/progress/challenges.ts';
import * as missions from './features/guide/progress/missions.ts';
import * as skills from './features/guide/progress/skills.ts';
import * as quests from './features/guide/quests.ts';
import * as sectionTips from './features/guide/section-tips.ts';
import * as story from './features/guide/story/story.ts';
import * as likes from './features/hall/likes-on-card.ts';
import * as mapChips from './features/hall/map-chips.ts';
import * as zezoHall from './features/hall/zezo-hall.ts';
import * as compete from './features/home-screen/compete.ts';
import * as home from './features/home-screen/home.ts';
import * as lateContent from './features/home-screen/late-content.ts';
import * as needs from './features/home-screen/needs.ts';
import * as zezoManager from './features/home-screen/neighbourhood/manager.ts';
import * as neighbourhoodRating from './features/home-screen/neighbourhood/rating.ts';
import * as seasonRow from './features/home-screen/season-row.ts';
import * as hints from './features/home-screen/tips/hints.ts';
import * as hotel from './features/hotel/entrances.ts';
import * as neonSign from './features/hotel/neon-sign.ts';
import * as hotelRooms from './features/hotel/rooms.ts';
import * as buildIn3d from './features/houses/build-in-3d/build-in-3d.ts';
import * as townHouseEntrances from './features/houses/town/entrances.ts';
import * as townHouses from './features/houses/town/town-houses.ts';
import * as visitsInTown from './features/houses/town/visit-on-card.ts';
import * as damageOnCard from './features/land/boxes/damage-on-card.ts';
import * as fishingBox from './features/land/boxes/fishing-box.ts';
import * as insurance from './features/land/boxes/insurance-on-card.ts';
import * as join from './features/land/join.ts';
import * as landmarkCards from './features/land/landmarks/landmark-card.ts';
import * as landmarkSigns from './features/land/landmarks/landmark-signs.ts';
import * as ruroRedur from './features/land/landmarks/ruro-redur.ts';
import * as mapLayers from './features/land/layers/layers.ts';
import * as layersButton from './features/land/layers/layers-button.ts';
import * as firstLand from './features/land/new-land/first-land.ts';
import * as plannedShop from './features/land/new-land/shop-to-come.ts';
import * as parcelMark from './features/land/parcels/parcel-mark.ts';
import * as parcels from './features/land/parcels/parcels.ts';
import * as plotActions from './features/land/plot-actions.ts';
import * as plotCard from './features/land/plot-card.ts';
import * as unknownBuildings from './features/land/unknown-buildings.ts';
import * as worldCards from './features/land/world-cards.ts';
import * as zoneRules from './features/land/zone-rules.ts';
import * as fishing from './features/leisure/fishing/fishing.ts';
import * as food from './features/leisure/food.ts';
import * as games from './features/leisure/games/games.ts';
import * as hunger from './features/leisure/hunger.ts';
import * as jobs from './features/leisure/jobs/jobs.ts';
import * as marketHall from './features/leisure/market-hall.ts';
import * as pendingBalance from './features/leisure/pending-balance.ts';
import * as pets from './features/leisure/pets/pets.ts';
import * as everydayLife from './features/leisure/streets/streets.ts';
import * as supply from './features/leisure/supply/supply.ts';
import * as beachRentals from './features/markets/beach-rentals/beach-rentals.ts';
import * as auctionHouse from './features/markets/bids/auction-house.ts';
import * as bidsOnShares from './features/markets/bids/bids-on-shares.ts';
import * as offersInbox from './features/markets/bids/offers-inbox.ts';
import * as deeds from './features/markets/deeds/deeds.ts';
import * as palaces from './features/markets/deeds/palaces.ts';
import * as tradeCenter from './features/markets/deeds/trade-center.ts';
import * as hotProperties from './features/markets/hot-properties/hot-properties.ts';
import * as limitedBuildings from './features/markets/limited-buildings.ts';
import * as marketplace from './features/markets/marketplace/marketplace.ts';
import * as propertyMarket from './features/markets/property/property-market.ts';
import * as saleOnCard from './features/markets/property/sale-on-card.ts';
import * as realty from './features/markets/realty.ts';
import * as storage from './features/markets/storage/storage.ts';
import * as titles from './features/markets/titles.ts';
import * as storageTrades from './features/markets/trades/storage-trades.ts';
import * as trades from './features/markets/trades/trades.ts';
import * as bank from './features/money/bank/bank.ts';
import * as mortgageQuestion from './features/money/bank/mortgage-question.ts';
import * as companies from './features/money/companies/companies.ts';
import * as dailyGreeting from './features/money/earning/daily-greeting.ts';
import * as earnPanel from './features/money/earning/earn-panel.ts';
import * as earnState from './features/money/earning/earn-state.ts';
import * as mapAwards from './features/money/earning/map-awards.ts';
import * as mapIncome from './features/money/earning/map-income.ts';
import * as savings from './features/money/earning/savings.ts';
import * as partnersOnCard from './features/money/partners/partners-on-card.ts';
import * as partners from './features/money/partners/partners-panel.ts';
import * as nasdaqTower from './features/money/stock-exchange/nasdaq-tower.ts';
import * as exchangePrices from './features/money/stock-exchange/prices.ts';
import * as tradingFloor from './features/money/stock-exchange/trading-floor.ts';
import * as taskCard from './features/money/tasks/task-card.ts';
import * as taskList from './features/money/tasks/task-list.ts';
import * as taskAdvice from './features/money/tasks/task-moves.ts';
import * as taskPins from './features/money/tasks/task-pins.ts';
import * as tasks from './features/money/tasks/tasks.ts';
import * as thisWeek from './features/money/this-week.ts';
import * as wallStreet from './features/money/wall-street.ts';
import * as buildBox from './features/players/build-partners/build-box.ts';
import * as partnerBox from './features/players/build-partners/partner-box.ts';
import * as buildPartners from './features/players/build-partners/partners.ts';
import * as invited from './features/players/invited.ts';
import * as invites from './features/players/invites.ts';
import * as faces from './features/players/looks/faces.ts';
import * as lookEditor from './features/players/looks/look-editor.ts';
import * as looks from './features/players/looks/looks.ts';
import * as inbox from './features/players/messages/inbox.ts';
import * as inboxNews from './features/players/messages/inbox-news.ts';
import * as thread from './features/players/messages/thread.ts';
import * as unreadMessages from './features/players/messages/waiting.ts';
import * as neighbours from './features/players/neighbours/hood.ts';
import * as meetingPoints from './features/players/neighbours/meeting-points.ts';
import * as notices from './features/players/notices.ts';
import * as onlineOnMap from './features/players/online/online-list.ts';
import * as onlineNames from './features/players/online/pills.ts';
import * as welcomeBack from './features/players/online/welcome-back.ts';
import * as presence from './features/players/presence/presence.ts';
import * as profile from './features/players/profile/profile.ts';
import * as nameBadges from './features/players/shop/badges.ts';
import * as shop from './features/players/shop/shop.ts';
import * as social from './features/players/social/social.ts';
import * as styleShop from './features/players/styles/style-shop.ts';
import * as worn from './features/players/styles/worn.ts';
import * as settings from './features/settings/settings.ts';
import * as walletBonus from './features/wallet/bonus/wallet-bonus.ts';
import * as gems from './features/wallet/burns/gems.ts';
import * as avaxShop from './features/wallet/burns/shop.ts';
import * as coinShop from './features/wallet/coin-shop.ts';
import * as finishNow from './features/wallet/finish-now.ts';
import * as holder from './features/wallet/holder.ts';
import * as korlBalance from './features/wallet/korl-balance.ts';
import * as korlShop from './features/wallet/korl-shop.ts';
import * as payments from './features/wallet/payments/korl-pay.ts';
import * as platform from './features/wallet/platform/platform.ts';
import * as tradeHouse from './features/wallet/trade-house/trade-house.ts';
import * as vip from './features/wallet/vip/vip.ts';
import * as countryside from './features/worlds/city/countryside/countryside.ts';
import * as mapFromAbove from './features/worlds/city/districts/map-from-above.ts';
import * as playersJets from './features/worlds/city/districts/players-jets.ts';
import * as quarters from './features/worlds/city/districts/quarters.ts';
import * as specialDistricts from './features/worlds/city/districts/special-districts.ts';
import * as zoneGround from './features/worlds/city/districts/zone-ground.ts';
import * as zoneNames from './features/worlds/city/districts/zone-names.ts';
import * as greens from './features/worlds/city/greens/greens.ts';
import * as railway from './features/worlds/city/railway/railway.ts';
import * as highway from './features/worlds/city/roads/highway.ts';
import * as highwayLife from './features/worlds/city/roads/highway-life.ts';
import * as parking from './features/worlds/city/roads/parking.ts';
import * as roadGround from './features/worlds/city/roads/road-ground.ts';
import * as roadMarks from './features/worlds/city/roads/road-marks.ts';
import * as roundabouts from './features/worlds/city/roads/roundabouts.ts';
import * as signals from './features/worlds/city/roads/signals.ts';
import * as streetTrees from './features/worlds/city/roads/street-trees.ts';
import * as birds from './features/worlds/city/sky/birds.ts';
import * as fireworks from './features/worlds/city/sky/fireworks.ts';
import * as planes from './features/worlds/city/sky/planes.ts';
import * as fleet from './features/worlds/city/water/fleet.ts';
import * as playersBoats from './features/worlds/city/water/players-boats.ts';
import * as riverLife from './features/worlds/city/water/river-life.ts';
import * as riverMirror from './features/worlds/city/water/river-mirror.ts';
import * as sea from './features/worlds/city/water/sea.ts';
import * as farMaps from './features/worlds/far-maps/far-maps.ts';
import * as beach from './features/worlds/island/beach-panel.ts';
import * as zareVurez from './features/worlds/island/zare-vurez.ts';
import * as lakeHouses from './features/worlds/lakes/house-building.ts';
import * as korlLakes from './features/worlds/lakes/korl-lakes.ts';
import * as lakeLife from './features/worlds/lakes/life/lake-life.ts';
import * as lakesState from './features/worlds/lakes/state.ts';
import * as myZezo from './features/worlds/my-zezo/my-zezo.ts';
import * as ownCity from './features/worlds/my-zezo/own-city.ts';
import * as airport from './features/worlds/travel/airport.ts';
import * as flights from './features/worlds/travel/flights.ts';
import * as mapList from './features/worlds/travel/map-list.ts';
import * as placeInPanel from './features/worlds/travel/place-in-panel.ts';
import * as worldBar from './features/worlds/travel/world-bar.ts';
import * as gardens from './features/worlds/village/gardens/gardens.ts';
import * as villageTaps from './features/worlds/village/gardens/map-taps.ts';
import * as villageState from './features/worlds/village/state.ts';
import * as theVillage from './features/worlds/village/the-village.ts';
import * as ownPark from './features/worlds/zire-vivi/own-park.ts';
import * as parks from './features/worlds/zire-vivi/parks.ts';
import * as zireVivi from './features/worlds/zire-vivi/zire-vivi.ts';
import * as cityChunks from './map/buildings/city-chunks.ts';
import * as ownersMarks from './map/buildings/marks.ts';
import * as cityPicture from './map/buildings/standing-picture.ts';
import * as wind from './map/buildings/wind.ts';
import * as fullScreen from './map/controls/full-screen.ts';
import * as glide from './map/controls/glide.ts';
import * as labelsButton from './map/controls/labels-button.ts';
import * as mapKeys from './map/controls/map-keys.ts';
import * as mapPlaces from './map/controls/map-places.ts';
import * as mapTools from './map/controls/map-tools.ts';
import * as picking from './map/controls/picking.ts';
import * as turnButtons from './map/controls/turn-buttons.ts';
import * as dragCanvas from './map/frame/drag-canvas.ts';
import * as frame from './map/frame/frame.ts';
import * as frameLoop from './map/frame/frame-loop.ts';
import * as lightChange from './map/frame/light-change.ts';
import * as perfMeter from './map/frame/perf-meter.ts';
import * as miniMap from './map/labels/mini-map.ts';
import * as opening from './map/opening.ts';
import * as pageApi from './map/page-api.ts';
import * as lostGraphicsMemory from './map/pictures/lost-graphics-memory.ts';
import * as picturesFirst from './map/pictures/pictures-first.ts';
import * as sprites from './map/pictures/sprites.ts';
import * as cacheKeys from './map/plots/signatures.ts';
import * as sky from './map/sky/sky.ts';
import * as streetLife from './map/street-life/street-life.ts';
import * as streetNames from './map/street-life/street-names.ts';
import * as walkerTap from './map/street-life/walker-tap.ts';
import * as city from './map/sync/loading.ts';
import * as townNews from './map/sync/town-news.ts';
import * as doublePress from './panel/double-press.ts';
import * as menu from './panel/menu/menu.ts';
import * as menuSearch from './panel/menu/menu-search.ts';
import * as phonePanel from './panel/phone-panel.ts';
import * as pressGuard from './panel/press-guard.ts';
import * as smoothScrolling from './panel/scrolling/glide.ts';
import * as scrollIntoView from './panel/scrolling/scroll-into-view.ts';
import * as scrollPosition from './panel/scrolling/scroll-position.ts';
import * as sidePanel from './panel/side-panel.ts';
import * as panelHistory from './panel/trail.ts';
import * as typingGuard from './panel/typing-guard.ts';
import { ls } from './shared/device.ts';

/** Only load if the settings enable them. */
const olderGames = part(() => import('./features/trading/older-games.ts'));
const priceAlerts = part(() => import('./features/trading/watchlist/alerts.ts'));

/** Without the older games, players still get the price alerts that they have set before. */
function loadOlderGames() {
  if (!SETTINGS.vobbleOff) return olderGames.load().catch(() => {});
  if (ls<unknown[]>('korl-alerts', []).length) return priceAlerts.load().catch(() => {});
}

/**
 * All features, in the order in which they start. Most could start at any time. The order matters where several extend
 * the same slot, as later ones wrap earlier ones and decide first: comments in the list name these cases. Boxes and
 * buttons that features add to the same card or screen also appear in this order.
 *
 * Code that isn't needed at first loads on demand, by a line in the feature's `install()`:
 *
 *     V3P.bank = whenOpened(() => import('./bank-screen.ts'));         a screen of the panel, or a part of one
 *     const pay = whenCalled(() => import('./paying.ts'), 'pay');       an action
 *
 * `tabPage` loads the page of a tab, `openWorld` a map, and `part` anything. Such files also import their own styles;
 * `page/look/all.css` has those for the first visit.
 */
const features: Features = {
  // Has to be the first, to report the errors of the others.
  'error reports': errorReports,
  // Has to start before anything is drawn.
  'lost graphics memory': lostGraphicsMemory,
  'feed blanker': feedBlanker,
  wallet,
  badges,
  'sign-in': signIn,
  'logging out': loggingOut,
  'item markers': items,
  'identity bar': identityBar,
  'renamed guests': renamedGuest,
  sounds,
  tabs,
  'browser history': browserHistory,
  sliders,
  'growing fields': growingFields,
  'canvas access': canvasAccess,
  'focus ring': focusRing,
  'change notifications': news,
  'page icons': glyphs,
  keyboard,
  drawer,
  page,
  city,
  'town news': townNews,
  sprites,
  'cache keys': cacheKeys,
  'sprites before shapes': picturesFirst,
  // Moves the pictures above.
  'trees in the wind': wind,
  "owners' marks": ownersMarks,
  'houses in town': townHouses,
  'works of players': worksOnMaps,
  'building in 3D': buildIn3d,
  // Hides unfinished houses and works of players, so it has to wrap both.
  'building sites': buildingSites,
  picking,
  'zoomed-out city': cityPicture,
  'city chunks': cityChunks,
  frame,
  'street life': streetLife,
  'names in the streets': streetNames,
  'players on the map': walkerTap,
  'ground of the districts': zoneGround,
  sea,
  'special districts': specialDistricts,
  highway,
  countryside,
  'traffic on the highway': highwayLife,
  'road marks': roadMarks,
  'kinds of roads': roadGround,
  'trees along the streets': streetTrees,
  signals,
  roundabouts,
  'life on the river': riverLife,
  "players' boats": playersBoats,
  'ships on the sea': fleet,
  "players' jets": playersJets,
  "river's mirror": riverMirror,
  'car parks': parking,
  // Crosses roads and districts, so it is drawn instead of them.
  railway,
  planes,
  birds,
  fireworks,
  'names of the districts': zoneNames,
  'signs of building sites': siteSigns,
  quarters,
  // Only fills plots that no feature above has drawn something on.
  greens,
  'war blocks': warBlocks,
  'map layers': mapLayers,
  'signs of landmarks': landmarkSigns,
  'marked parcel': parcelMark,
  'wheel of Ruro Redur': ruroRedur,
  'neon sign of the hotel': neonSign,
  'districts on the mini-map': mapFromAbove,
  'sky and weather': sky,
  'change of light': lightChange,
  // Replaces whole frames while the map is dragged, with all that is drawn above.
  'dragging the map': dragCanvas,
  'gliding back to the city': glide,
  'frame loop': frameLoop,
  'map tools': mapTools,
  flights,
  'Zare Vurez': zareVurez,
  'Korl Lakes': korlLakes,
  'state of the lakes': lakesState,
  'building at the lakes': lakeHouses,
  'pending balance': pendingBalance,
  'life at the lakes': lakeLife,
  food,
  'The Village': theVillage,
  'state of the Village': villageState,
  'Zire Vivi': zireVivi,
  'parks of players': ownPark,
  'Vude Dadu and Vuvu Rud': farMaps,
  'My Zezo': myZezo,
  'small cities of players': ownCity,
  beach,
  'list of maps': mapList,
  'world bar': worldBar,
  'labels button': labelsButton,
  'layers button': layersButton,
  'chips on the map': mapChips,
  'full screen': fullScreen,
  'turning the map': turnButtons,
  'mini-map': miniMap,
  'side panel': sidePanel,
  'double presses': doublePress,
  'scroll position': scrollPosition,
  'scrolling into view': scrollIntoView,
  'smooth scrolling': smoothScrolling,
  'goals on the map': mapHud,
  'open place in the panel': placeInPanel,
  home,
  'late content on Home': lateContent,
  needs,
  hunger,
  'invitation of a friend': invited,
  'holder perks': holder,
  '$KORL in the wallet': korlBalance,
  payments,
  vip,
  'looks on the map': looks,
  faces,
  // Chosen colours have priority over the gold of VIPs.
  'worn styles': worn,
  'coin shop': coinShop,
  titles,
  'sign-in for guests': join,
  guide,
  celebrations,
  'first-visit intro': intro,
  menu,
  'plot card': plotCard,
  'car dealer': carDealer,
  'Market Hall': marketHall,
  'homes of the Village': gardens,
  'taps in the Village': villageTaps,
  clan,
  'war for Downtown': warBox,
  airport,
  'first land': firstLand,
  'planned shop': plannedShop,
  'keyboard control of the map': mapKeys,
  'Wall Street': wallStreet,
  'this week on Wall Street': thisWeek,
  'prices of the exchange': exchangePrices,
  'trading floor': tradingFloor,
  'Nasdaq Tower': nasdaqTower,
  earning: earnState,
  'Earn panel': earnPanel,
  'income from the maps': mapIncome,
  'best of the other maps': mapAwards,
  savings,
  bank,
  'mortgages of homes': mortgageQuestion,
  companies,
  'the Big Game': bigGame,
  'bonus for the wallet': walletBonus,
  'daily reward': dailyGreeting,
  tasks,
  'list of tasks': taskList,
  'pins of tasks': taskPins,
  'finished tasks': taskAdvice,
  'sites of the platform': platform,
  'Trade House': tradeHouse,
  'AVAX Shop': avaxShop,
  'gems for burns': gems,
  'look editor': lookEditor,
  'style shop': styleShop,
  'daily missions': missions,
  'finished goals': finishedGoals,
  achievements,
  challenges,
  skills,
  shop,
  profile,
  messages: inbox,
  'messages with a player': thread,
  'unread messages on Home': unreadMessages,
  'notices of messages': inboxNews,
  notices,
  social,
  'chat on the map': presence,
  catalogue,
  advisor,
  'cards of other worlds': worldCards,
  'damage on the card': damageOnCard,
  'building time on the card': siteCard,
  'buildings finished at once': finishNow,
  'boosts for $KORL': korlShop,
  'upgrades of shops': shopUpgrade,
  'cars at home': driveway,
  'entrances of homes': homeEntrances,
  'plot actions': plotActions,
  'house designer': houseDesigner,
  'designed houses on the card': houseOnCard,
  'entrances of houses in town': townHouseEntrances,
  'visits to houses in town': visitsInTown,
  // From here on, later cards of a plot have priority over earlier ones.
  'cards of landmarks': landmarkCards,
  parcels,
  'cards of tasks': taskCard,
  'phone panel': phonePanel,
  'panel history': panelHistory,
  'fishing on the card': fishingBox,
  fishing,
  'arcade, races and golf': games,
  jobs,
  pets,
  // Taps collect a golden coin before they select the pin of a task.
  'everyday life in the streets': everydayLife,
  // Selects the main plot of a building before any of the cards above is shown.
  'big buildings': bigBuildings,
  'own buildings': ownBuildings,
  'works in houses': worksInHouses,
  'lots of big buildings': bigLots,
  'unknown buildings': unknownBuildings,
  'limited buildings': limitedBuildings,
  deeds,
  palaces,
  'Trade Center': tradeCenter,
  'property market': propertyMarket,
  'offers of players': saleOnCard,
  'Korl Realty': realty,
  'rooms of the hotel': hotelRooms,
  hotel,
  'build partners': buildPartners,
  'build partners among neighbours': partnerBox,
  'building for friends': buildBox,
  trades,
  'Builder Centre': builderCentre,
  'build contest': buildContest,
  marketplace,
  'bids of players': offersInbox,
  'Auction House': auctionHouse,
  partners,
  'partners on the card': partnersOnCard,
  'supply deals': supply,
  'bids on shares': bidsOnShares,
  insurance,
  'Hot Properties': hotProperties,
  'beach rentals': beachRentals,
  'Zezo Hall': zezoHall,
  leaderboard,
  'the most powerful': mostPowerful,
  // Added to the icon of a title. Titles replace each other's icons.
  'badges of names': nameBadges,
  'weekly race': weeklyRace,
  'weekly prizes': weeklyPrizes,
  'prize bar': prizeBar,
  clans: clansTab,
  'friends of the player': invites,
  likes,
  'names of online players': onlineNames,
  'online players on the map': onlineOnMap,
  'welcome back': welcomeBack,
  neighbours,
  'meeting points': meetingPoints,
  story,
  quests,
  'clan clash': clanClash,
  'row of the season on Home': seasonRow,
  season,
  "what's on": whatsOn,
  tournaments,
  'clan wars': clanWars,
  'competitions on Home': compete,
  'Zezo Exchange': exchange,
  'Agent Network': agentNetwork,
  // Inserts the third tab, so it follows the maps, which replace the first one.
  'AI Agents': agentHub,
  'agents at work': agentsAtWork,
  'agents for hire': hire,
  'agents on Home': agentsOnHome,
  'agents on the map': agentsOnTheMap,
  'rules of the districts': zoneRules,
  'search in the menu': menuSearch,
  'list of parks': parks,
  'rating of the neighbourhood': neighbourhoodRating,
  'Zezo Manager': zezoManager,
  // Keeps what players type while all of the above rebuild the panel.
  'typing guard': typingGuard,
  settings,
  hints,
  storage,
  'NFT Studio': nftStudio,
  'tips of the sections': sectionTips,
  'language of the player': language,
  'settings of the player': playerSettings,
  'trades of furniture': storageTrades,
  'opening of the city': opening,
  'city for other scripts': pageApi,
  'performance meter': perfMeter,
  // Around everything that other features add to the panel.
  'press guard': pressGuard,
  'places on the map': mapPlaces,
};

zezoAppLogin();

startFeatures(features);

loadBots();
/** Only a new sign-in delays the start, as the player isn't known yet. */
const named = signIn.justLoggedIn && signIn.afterLogin();
// Lets the page's other scripts start first, which are small. Drawing the city would delay them.
document.addEventListener('DOMContentLoaded', async () => {
  await Promise.all([named, loadOlderGames()]);
  page.start();
});
