/** The rides of Zire Vivi in the order of the build panel, from gentle to wild. */
import { item, type ParkItemDetails } from './item.ts';

type Words = [code: string, icon: string, name: string, about: string];

function ride(coins: number, fun: number, size: [w: number, h: number], words: Words) {
  return item('ride', size, coins, fun, words);
}

/** A ride that is only sold for $KORL. */
function exclusive(korl: number, fun: number, size: [w: number, h: number], words: Words): ParkItemDetails {
  return { ...ride(0, fun, size, words), korl };
}

export const rides = [
  ride(1_500, 5, [1, 1], ['spiralslide', '🌀', 'Spiral Slide', 'Down is easy. Up is the exercise.']),
  ride(2_600, 6, [2, 2], ['bouncy', '🏰', 'Bouncy Castle', 'Shoes off, dignity too.']),
  ride(3_300, 6, [2, 2], ['teacups', '☕', 'Teacups', 'Spin gently. Nobody ever does.']),
  ride(4_200, 7, [2, 2], ['carousel', '🎡', 'Carousel', 'The white horse is always taken.']),
  ride(5_200, 7, [3, 3], ['maze', '🌿', 'Hedge Maze', 'We count everybody at closing time.']),
  ride(6_500, 8, [3, 3], ['swanboats', '🛶', 'Swan Boats', 'Pedal, and look as if you did not.']),
  ride(8_000, 8, [3, 2], ['minigolf', '⛳', 'Crazy Golf', 'The windmill wins.']),
  ride(9_500, 9, [2, 2], ['climbwall', '🏔️', 'Climbing Wall', 'The view is nice. The knees are not.']),
  ride(12_000, 9, [6, 4], ['minitrain', '🚂', 'Mini Train', 'Full steam, walking pace.']),
  ride(15_000, 10, [3, 2], ['bumper', '🚗', 'Bumper Cars', 'No right of way since opening day.']),
  ride(18_000, 11, [2, 2], ['chairswing', '🪑', 'Chair Swing', 'Hold on to your sandals.']),
  ride(22_000, 12, [3, 3], ['circus', '🎪', 'Circus', 'Two shows a day, one of them planned.']),
  ride(
    26_000,
    12,
    [1, 1],
    ['motionsim', '🖥️', 'Motion Simulator', 'You never leave the room. Tell your stomach.'],
  ),
  ride(30_000, 13, [3, 3], ['ferris', '🎡', 'Ferris Wheel', 'Wave at your house from the top.']),
  ride(35_000, 13, [2, 2], ['spacerings', '🪐', 'Space Rings', 'For people who miss washing machines.']),
  ride(40_000, 14, [2, 2], ['twister', '🌪️', 'Twister', 'It turns one way, you another.']),
  ride(46_000, 14, [2, 2], ['octopus', '✋', 'Octopus', 'Eight arms and no manners.']),
  ride(52_000, 15, [2, 2], ['haunted', '👻', 'Haunted House', 'The creaking is free.']),
  ride(60_000, 15, [2, 2], ['obstower', '👀', 'Sky Tower', 'A slow turn with a long view.']),
  ride(68_000, 16, [4, 3], ['gokarts', '🏁', 'Go-Karts', 'The red one is not faster. It only looks so.']),
  ride(78_000, 17, [2, 2], ['rocketspin', '🚀', 'Rocket Spin', 'Ten, nine, we have left.']),
  ride(88_000, 17, [3, 2], ['pirateship', '⛵', 'Pirate Ship', 'It goes nowhere, very fast.']),
  ride(100_000, 18, [4, 3], ['logflume', '💧', 'Log Flume', 'Sit at the back. It will not help.']),
  ride(115_000, 19, [4, 4], ['rapids', '🌊', 'River Rapids', 'One of you gets wet. It is you.']),
  ride(130_000, 20, [3, 3], ['frisbee', '🥏', 'Frisbee', 'Your keys may land tomorrow.']),
  ride(150_000, 21, [2, 2], ['topspin', '🔄', 'Top Spin', 'The right way up is an opinion.']),
  ride(170_000, 22, [2, 2], ['droptower', '⬆️', 'Drop Tower', 'Lovely view, briefly.']),
  ride(210_000, 25, [6, 4], ['woodcoaster', '🎢', 'Wooden Coaster', 'It is supposed to sound like that.']),
  ride(250_000, 28, [5, 4], ['coaster', '🎢', 'Steel Coaster', 'The first drop has its own fan club.']),
  ride(
    60_000,
    22,
    [2, 2],
    ['viplounge', '👑', 'VIP Sky Lounge', 'Dinner in the air, for Zera Rizo members.'],
  ),

  exclusive(
    10_000,
    26,
    [3, 3],
    ['bullcarousel', '🐂', 'Golden Divo Carousel', 'No horses. You ride the market.'],
  ),
  exclusive(15_000, 30, [2, 2], ['korltower', '💎', 'KORL Sky Drop', 'Up with a cheer, down with a lesson.']),
  exclusive(20_000, 32, [3, 3], ['korlwheel', '🎡', 'KORL Giant Wheel', 'Seen from every park next door.']),
  exclusive(
    30_000,
    36,
    [6, 5],
    ['invcoaster', '🎢', 'Inverted Coaster', 'Your feet will want to talk about it.'],
  ),
  exclusive(
    50_000,
    42,
    [6, 6],
    ['goldcoaster', '🏆', 'Golden Divo Coaster', 'People move house to live near it.'],
  ),
];
