/** All that the generator can make, by the words that it is known by. Of equal words the first entry wins. */

import { cafe } from './buildings/cafe.ts';
import { castle } from './buildings/castle.ts';
import { church } from './buildings/church.ts';
import { dome } from './buildings/dome.ts';
import { factory } from './buildings/factory.ts';
import { hotel } from './buildings/hotel.ts';
import { house } from './buildings/house.ts';
import { lighthouse } from './buildings/lighthouse.ts';
import { office } from './buildings/office.ts';
import { pyramid } from './buildings/pyramid.ts';
import { shop } from './buildings/shop.ts';
import { stadium } from './buildings/stadium.ts';
import { temple } from './buildings/temple.ts';
import { tower } from './buildings/tower.ts';
import { windmill } from './buildings/windmill.ts';
import { itself, withoutColours } from './description.ts';
import type { Entry } from './entry.ts';
import { aquarium } from './things/aquarium.ts';
import { bed } from './things/bed.ts';
import { bookshelf } from './things/bookshelf.ts';
import { bull } from './things/bull.ts';
import { cactus } from './things/cactus.ts';
import { cake } from './things/cake.ts';
import { car } from './things/car.ts';
import { cat } from './things/cat.ts';
import { chair } from './things/chair.ts';
import { christmasTree } from './things/christmas-tree.ts';
import { coin } from './things/coin.ts';
import { crown } from './things/crown.ts';
import { desk } from './things/desk.ts';
import { diamond } from './things/diamond.ts';
import { dog } from './things/dog.ts';
import { duck } from './things/duck.ts';
import { fireplace } from './things/fireplace.ts';
import { fountain } from './things/fountain.ts';
import { gift } from './things/gift.ts';
import { guitar } from './things/guitar.ts';
import { heart } from './things/heart.ts';
import { lamp } from './things/lamp.ts';
import { lantern } from './things/lantern.ts';
import { mushroom } from './things/mushroom.ts';
import { palm } from './things/palm.ts';
import { piano } from './things/piano.ts';
import { plant } from './things/plant.ts';
import { pumpkin } from './things/pumpkin.ts';
import { robot } from './things/robot.ts';
import { rocket } from './things/rocket.ts';
import { snowman } from './things/snowman.ts';
import { sofa } from './things/sofa.ts';
import { star } from './things/star.ts';
import { statue } from './things/statue.ts';
import { table } from './things/table.ts';
import { teddyBear } from './things/teddy-bear.ts';
import { television } from './things/television.ts';
import { tree } from './things/tree.ts';
import { trophy } from './things/trophy.ts';
import { FLAGS, vxHas } from './words.ts';

const words = (list: string) => list.split(', ');

export const VXB: Entry[] = [
  ['b', words('lighthouse, vuurtoren'), lighthouse],
  ['b', words('castle, kasteel, burcht, fort'), castle],
  ['b', words('pyramid, piramide'), pyramid],
  ['b', words('windmill, molen, windmolen'), windmill],
  ['b', words('church, kerk, cathedral, kathedraal, chapel, kapel'), church],
  ['b', words('stadium, stadion, arena'), stadium],
  ['b', words('temple, tempel, bank building, museum, courthouse, paleis, palace'), temple],
  ['b', words('factory, fabriek, warehouse, loods, magazijn'), factory],
  ['b', words('dome, koepel, observatory, sterrenwacht, planetarium'), dome],
  ['b', words('cafe, café, restaurant, bar, coffee, koffie, bakery, bakkerij, pizzeria'), cafe],
  [
    'b',
    words(
      'candy store, candy shop, snoepwinkel, snoep, sweet shop, shop, winkel, store, boutique, supermarket, supermarkt, mall, winkelcentrum',
    ),
    shop,
  ],
  ['b', words('house, huis, villa, home, woning, cottage, huisje, mansion, landhuis, bungalow'), house],
  [
    'b',
    words('hotel, apartment, apartments, appartement, appartementen, flat, flats, condo, residence'),
    hotel,
  ],
  ['b', words('office, kantoor, headquarters, hoofdkantoor, hq, bank'), office],
  [
    'b',
    words('tower, toren, skyscraper, wolkenkrabber, highrise, hoogbouw, glass tower, glazen toren'),
    tower,
  ],
];

export const VXT: Entry[] = [
  ['o', words('christmas tree, kerstboom, xmas tree'), christmasTree],
  [
    'o',
    words(
      'teddy, teddy bear, teddybeer, knuffelbeer, knuffel, plush, stuffed, cuddly toy, knuffeldier, bear, beer',
    ),
    teddyBear,
  ],
  ['o', words('snowman, sneeuwpop, sneeuwman'), snowman],
  ['o', words('chair, stoel, armchair, fauteuil, throne, troon'), chair],
  ['o', words('table, tafel, eettafel, dining table'), table],
  ['o', words('sofa, couch, bank, zitbank, loveseat'), sofa],
  ['o', words('bed, bedden'), bed],
  ['o', words('lamp, floor lamp, staande lamp, lampje, light'), lamp],
  [
    'o',
    words(
      'plant, potplant, kamerplant, plantje, flowers, flower, bloemen, bloem, vase, vaas, monstera, bouquet, boeket, rose, roos, tulip, tulp',
    ),
    plant,
  ],
  ['o', words('palm, palmboom, palm tree'), palm],
  ['o', words('tree, boom, oak, eik'), tree],
  ['o', words('cactus'), cactus],
  ['o', words('mushroom, paddenstoel, paddestoel'), mushroom],
  ['o', words('heart, hart, hartje, love, liefde'), heart],
  ['o', words('star, ster, sterretje'), star],
  ['o', words('gift, present, cadeau, cadeautje, pakje'), gift],
  ['o', words('cake, taart, birthday, verjaardag, cupcake'), cake],
  ['o', words('trophy, trofee, beker, cup, prize, prijs'), trophy],
  ['o', words('crown, kroon'), crown],
  ['o', words('diamond, diamant, gem, gemstone, edelsteen, crystal, kristal'), diamond],
  ['o', words('pumpkin, pompoen, halloween'), pumpkin],
  ['o', words('robot, android, mech'), robot],
  ['o', words('car, auto, sports car, sportauto, raceauto, race car, vehicle, voertuig'), car],
  ['o', words('rocket, raket, spaceship, ruimteschip, to the moon'), rocket],
  ['o', words('bull, stier, bull statue, golden bull'), bull],
  ['o', words('statue, standbeeld, beeld, sculpture, sculptuur, monument'), statue],
  ['o', words('fountain, fontein'), fountain],
  ['o', words('tv, television, televisie, screen, scherm, monitor'), television],
  ['o', words('bookshelf, bookcase, boekenkast, kast, books, boeken'), bookshelf],
  ['o', words('desk, bureau, computer, pc, gaming, gaming setup'), desk],
  ['o', words('duck, eend, rubber duck, badeend'), duck],
  ['o', words('coin, munt, token, crypto coin'), coin],
  ['o', words('lantern, lantaarn, lantaarnpaal, street light, straatlamp'), lantern],
  ['o', words('aquarium, fish tank, vissenkom, fish, vis, vissen'), aquarium],
  ['o', words('fireplace, openhaard, haard, kachel'), fireplace],
  ['o', words('cat, kat, kitten, poes'), cat],
  ['o', words('dog, hond, puppy, hondje'), dog],
  ['o', words('guitar, gitaar'), guitar],
  ['o', words('piano, vleugel'), piano],
  ...VXB,
];

/** "Merry Christmas" names no thing, and means one. */
const FEAST = VXT[0] as Entry;

/** The entry that a wish names. What stands before "with" comes first, and colours name nothing: "light blue". */
export function vxMatch(text: string, mode: Entry[0]): Entry | null {
  const t = withoutColours(` ${text.toLowerCase()} `);
  return best(itself(t), mode) ?? best(t, mode) ?? (mode === 'o' && vxHas(t, FLAGS.xmas) >= 0 ? FEAST : null);
}

/** Things of the wanted kind come before others, longer words before shorter ones, and earlier ones before later. */
function best(t: string, mode: Entry[0]) {
  let found: Entry | null = null;
  let most = -1;
  for (const entry of VXT)
    for (const word of entry[1]) {
      const at = vxHas(t, [word]);
      const score = (entry[0] === mode ? 1000 : 0) + 10 * word.length - 0.01 * at;
      if (at >= 0 && score > most) [found, most] = [entry, score];
    }
  return found;
}
