import * as badges from './core/badges/badges.ts';
import * as deferral from './core/deferral.ts';
import * as drawer from './core/drawer.ts';
import * as feedBlanker from './core/feed-blanker.ts';
import * as glyphs from './core/glyphs.ts';
import * as identityBar from './core/identity-bar.ts';
import * as items from './core/items.ts';
import { zezoAppLogin } from './core/phone-sign-in.ts';
import * as signIn from './core/sign-in.ts';
import * as sounds from './core/sounds.ts';
import * as page from './core/start.ts';
import * as tabs from './core/tabs.ts';
import { loadBots } from './core/traders.ts';
import * as dragSheet from './zezo/engine/drag-sheet.ts';
import * as frame from './zezo/engine/frame.ts';
import * as frameLoop from './zezo/engine/frame-loop.ts';
import * as fullScreen from './zezo/engine/full-screen.ts';
import * as glide from './zezo/engine/glide.ts';
import * as labelsButton from './zezo/engine/labels-button.ts';
import * as city from './zezo/engine/loading.ts';
import * as mapTools from './zezo/engine/map-tools.ts';
import * as miniMap from './zezo/engine/mini-map.ts';
import * as opening from './zezo/engine/opening.ts';
import * as pageApi from './zezo/engine/page-api.ts';
import * as perfMeter from './zezo/engine/perf-meter.ts';
import * as picturesFirst from './zezo/engine/pictures-first.ts';
import * as signatures from './zezo/engine/signatures.ts';
import * as sky from './zezo/engine/sky/sky.ts';
import * as sprites from './zezo/engine/sprites.ts';
import * as standingPicture from './zezo/engine/standing-picture.ts';
import * as standingSquares from './zezo/engine/standing-squares.ts';
import * as streetLife from './zezo/engine/street-life.ts';
import * as streetNames from './zezo/engine/street-names.ts';
import * as turnButtons from './zezo/engine/turn-buttons.ts';
import * as walkerTap from './zezo/engine/walker-tap.ts';
import * as bigBuildings from './zezo/panels/big-buildings.ts';
import * as bigLots from './zezo/panels/big-lots.ts';
import * as catalogue from './zezo/panels/catalogue.ts';
import * as firstLand from './zezo/panels/first-land.ts';
import * as fishingBox from './zezo/panels/fishing-box.ts';
import * as guide from './zezo/panels/guide/guide.ts';
import * as intro from './zezo/panels/guide/intro.ts';
import * as mapHud from './zezo/panels/guide/map-hud.ts';
import * as home from './zezo/panels/home/home.ts';
import * as keepPlace from './zezo/panels/keep-place.ts';
import * as highway from './zezo/panels/map/highway.ts';
import * as highwayLife from './zezo/panels/map/highway-life.ts';
import * as mapFromAbove from './zezo/panels/map/map-from-above.ts';
import * as parking from './zezo/panels/map/parking.ts';
import * as quarters from './zezo/panels/map/quarters.ts';
import * as riverLife from './zezo/panels/map/river-life.ts';
import * as riverMirror from './zezo/panels/map/river-mirror.ts';
import * as roadGround from './zezo/panels/map/road-ground.ts';
import * as roadMarks from './zezo/panels/map/road-marks.ts';
import * as roundabouts from './zezo/panels/map/roundabouts.ts';
import * as sea from './zezo/panels/map/sea.ts';
import * as signals from './zezo/panels/map/signals.ts';
import * as specialDistricts from './zezo/panels/map/special-districts.ts';
import * as streetTrees from './zezo/panels/map/street-trees.ts';
import * as zoneGround from './zezo/panels/map/zone-ground.ts';
import * as zoneNames from './zezo/panels/map/zone-names.ts';
import * as zoneRules from './zezo/panels/map/zone-rules.ts';
import * as mapKeys from './zezo/panels/map-keys.ts';
import * as menu from './zezo/panels/menu.ts';
import * as phonePanel from './zezo/panels/phone-panel.ts';
import * as plotActions from './zezo/panels/plot-actions.ts';
import * as plotCard from './zezo/panels/plot-card.ts';
import * as sidePanel from './zezo/panels/side-panel.ts';
import * as typingGuard from './zezo/panels/typing-guard.ts';
import * as unknownBuildings from './zezo/panels/unknown-buildings.ts';
import * as worldCards from './zezo/panels/worlds.ts';

/** Every feature, in the order in which they start; a later one lies over the earlier ones. */
const features: Record<string, { install(): void }> = {
  'feed blanker': feedBlanker,
  badges,
  'sign-in': signIn,
  'first reads': deferral,
  'item markers': items,
  'identity bar': identityBar,
  sounds,
  tabs,
  'page icons': glyphs,
  drawer,
  page,
  city,
  'pictures of the city': sprites,
  'kept pictures': signatures,
  'pictures before shapes': picturesFirst,
  'city from afar': standingPicture,
  'city from near': standingSquares,
  frame,
  'street life': streetLife,
  'names in the streets': streetNames,
  'players on the map': walkerTap,
  'ground of the districts': zoneGround,
  sea,
  'what stands in the districts': specialDistricts,
  highway,
  'traffic on the highway': highwayLife,
  'road marks': roadMarks,
  'kinds of roads': roadGround,
  'trees along the streets': streetTrees,
  signals,
  roundabouts,
  'life on the river': riverLife,
  "river's mirror": riverMirror,
  'car parks': parking,
  'names of the districts': zoneNames,
  quarters,
  'places on the mini-map': mapFromAbove,
  'sky and weather': sky,
  'sliding map': dragSheet,
  'way back to the city': glide,
  'frame loop': frameLoop,
  'map tools': mapTools,
  'labels button': labelsButton,
  'full screen': fullScreen,
  'turning the map': turnButtons,
  'mini-map': miniMap,
  'side panel': sidePanel,
  'place in the panel': keepPlace,
  'goals on the map': mapHud,
  home,
  guide,
  'first-visit intro': intro,
  menu,
  'plot card': plotCard,
  'first land': firstLand,
  'map by keys': mapKeys,
  catalogue,
  'cards of other worlds': worldCards,
  'plot actions': plotActions,
  'phone panel': phonePanel,
  'fishing on the card': fishingBox,
  'big buildings': bigBuildings,
  'lots of big buildings': bigLots,
  'unknown buildings': unknownBuildings,
  'rules of the districts': zoneRules,
  'typing guard': typingGuard,
  'opening of the city': opening,
  'city for other scripts': pageApi,
  'performance meter': perfMeter,
};

zezoAppLogin();

for (const [name, feature] of Object.entries(features)) {
  try {
    feature.install();
  } catch (error) {
    console.error(`${name} did not start`, error);
  }
}

Promise.all([loadBots(), signIn.justLoggedIn && signIn.afterLogin()]).then(page.start);
