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
  ['b', words('lighthouse, vuurtoren'), lighthouse, ['roof', 'windows', 'door', 'lights']],
  ['b', words('castle, kasteel, burcht, fort'), castle, ['roof', 'flag', 'door', 'windows']],
  ['b', words('pyramid, piramide'), pyramid, ['door']],
  ['b', words('windmill, molen, windmolen'), windmill, ['roof', 'sails', 'door', 'windows']],
  ['b', words('church, kerk, cathedral, kathedraal, chapel, kapel'), church, ['roof', 'windows', 'door']],
  ['b', words('stadium, stadion, arena'), stadium, ['seat', 'lights']],
  [
    'b',
    words('temple, tempel, bank building, museum, courthouse, paleis, palace'),
    temple,
    ['roof', 'door', 'columns'],
  ],
  [
    'b',
    words('factory, fabriek, warehouse, loods, magazijn'),
    factory,
    ['roof', 'windows', 'door', 'chimney'],
  ],
  ['b', words('dome, koepel, observatory, sterrenwacht, planetarium'), dome, ['roof', 'windows', 'door']],
  [
    'b',
    words('cafe, café, restaurant, bar, coffee, koffie, bakery, bakkerij, pizzeria'),
    cafe,
    ['awning', 'sign', 'door', 'windows', 'roof'],
  ],
  [
    'b',
    words(
      'candy store, candy shop, snoepwinkel, snoep, sweet shop, shop, winkel, store, boutique, supermarket, supermarkt, mall, winkelcentrum',
    ),
    shop,
    ['awning', 'sign', 'door', 'windows', 'roof'],
  ],
  [
    'b',
    words('house, huis, villa, home, woning, cottage, huisje, mansion, landhuis, bungalow'),
    house,
    ['roof', 'windows', 'door', 'chimney'],
  ],
  [
    'b',
    words('hotel, apartment, apartments, appartement, appartementen, flat, flats, condo, residence'),
    hotel,
    ['awning', 'windows', 'sign', 'door'],
  ],
  ['b', words('office, kantoor, headquarters, hoofdkantoor, hq, bank'), office, ['windows', 'door', 'sign']],
  [
    'b',
    words('tower, toren, skyscraper, wolkenkrabber, highrise, hoogbouw, glass tower, glazen toren'),
    tower,
    ['windows', 'lights', 'door', 'roof'],
  ],
];

export const VXT: Entry[] = [
  ['o', words('christmas tree, kerstboom, xmas tree'), christmasTree, ['lights', 'star', 'pot']],
  [
    'o',
    words(
      'teddy, teddy bear, teddybeer, knuffelbeer, knuffel, plush, stuffed, cuddly toy, knuffeldier, bear, beer',
    ),
    teddyBear,
    ['bow', 'ears', 'eyes', 'nose', 'heart', 'hat', 'scarf', 'crown'],
  ],
  ['o', words('snowman, sneeuwpop, sneeuwman'), snowman, ['hat', 'scarf', 'nose', 'eyes']],
  [
    'o',
    words('chair, stoel, armchair, fauteuil, throne, troon, bar stool, stool, barkruk, kruk'),
    chair,
    ['pillows', 'seat', 'legs'],
  ],
  ['o', words('table, tafel, eettafel, dining table'), table, ['legs', 'vase', 'flowers']],
  ['o', words('sofa, couch, bank, zitbank, loveseat'), sofa, ['pillows', 'legs', 'cover']],
  ['o', words('bed, bedden'), bed, ['cover', 'pillows']],
  ['o', words('lamp, floor lamp, staande lamp, lampje, light'), lamp, ['shade', 'base']],
  [
    'o',
    words(
      'plant, potplant, kamerplant, plantje, flowers, flower, bloemen, bloem, vase, vaas, monstera, bouquet, boeket, rose, roos, tulip, tulp',
    ),
    plant,
    ['pot', 'vase', 'leaves', 'flowers'],
  ],
  ['o', words('palm, palmboom, palm tree'), palm, ['leaves', 'trunk']],
  ['o', words('tree, boom, oak, eik'), tree, ['leaves', 'trunk']],
  ['o', words('cactus'), cactus, ['pot', 'flowers', 'hat']],
  ['o', words('mushroom, paddenstoel, paddestoel'), mushroom, ['spots', 'stem', 'door']],
  ['o', words('heart, hart, hartje, love, liefde'), heart, ['base']],
  ['o', words('star, ster, sterretje'), star, ['base']],
  ['o', words('gift, present, cadeau, cadeautje, pakje'), gift, ['bow']],
  ['o', words('cake, taart, birthday, verjaardag, cupcake'), cake, ['frosting', 'candles']],
  ['o', words('trophy, trofee, beker, cup, prize, prijs'), trophy, ['base', 'star']],
  ['o', words('crown, kroon'), crown, ['pillows', 'jewels']],
  ['o', words('diamond, diamant, gem, gemstone, edelsteen, crystal, kristal'), diamond, ['base', 'pillows']],
  ['o', words('pumpkin, pompoen, halloween'), pumpkin, ['stem', 'eyes', 'hat']],
  ['o', words('robot, android, mech'), robot, ['eyes', 'antenna', 'arms', 'legs']],
  [
    'o',
    words('car, auto, sports car, sportauto, raceauto, race car, vehicle, voertuig'),
    car,
    ['wheels', 'roof', 'windows', 'lights', 'seat'],
  ],
  ['o', words('rocket, raket, spaceship, ruimteschip, to the moon'), rocket, ['nose', 'windows', 'wings']],
  ['o', words('bull, stier, bull statue, golden bull'), bull, ['base', 'horns', 'eyes']],
  ['o', words('statue, standbeeld, beeld, sculpture, sculptuur, monument'), statue, ['base']],
  ['o', words('fountain, fontein'), fountain, []],
  ['o', words('tv, television, televisie, screen, scherm, monitor'), television, ['screen', 'base']],
  ['o', words('bookshelf, bookcase, boekenkast, kast, books, boeken'), bookshelf, ['book']],
  [
    'o',
    words('desk, bureau, computer, pc, gaming, gaming setup'),
    desk,
    ['screen', 'lights', 'seat', 'legs'],
  ],
  [
    'o',
    words('duck, eend, rubber duck, badeend'),
    duck,
    ['wings', 'hat', 'beak', 'eyes', 'bow', 'scarf', 'crown'],
  ],
  ['o', words('coin, munt, token, crypto coin'), coin, ['base']],
  ['o', words('lantern, lantaarn, lantaarnpaal, street light, straatlamp'), lantern, ['lights', 'flowers']],
  ['o', words('aquarium, fish tank, vissenkom, fish, vis, vissen'), aquarium, ['base']],
  ['o', words('fireplace, openhaard, haard, kachel'), fireplace, ['chimney']],
  [
    'o',
    words('cat, kat, kitten, poes'),
    cat,
    ['eyes', 'ears', 'nose', 'tail', 'collar', 'hat', 'scarf', 'bow', 'crown'],
  ],
  [
    'o',
    words('dog, hond, puppy, hondje'),
    dog,
    ['eyes', 'ears', 'nose', 'tail', 'collar', 'hat', 'scarf', 'bow', 'crown'],
  ],
  ['o', words('guitar, gitaar'), guitar, ['neck']],
  ['o', words('piano, vleugel'), piano, ['seat']],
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
