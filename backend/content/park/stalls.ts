import type { Need } from '../../../records/worlds/zire-vivi/catalogue.ts';
import { item } from './item.ts';

function stall(need: Need, coins: number, code: string, icon: string, name: string, about: string) {
  return { ...item('stall', [1, 1], coins, null, [code, icon, name, about]), need };
}

export const stalls = [
  stall('food', 600, 'popcorn', '🍿', 'Popcorn', 'You smell it before you see the gate.'),
  stall('food', 700, 'cotton', '🍭', 'Cotton Candy', 'Mostly air. Still a deal.'),
  stall('food', 800, 'candy', '🍬', 'Candy Shop', 'Dentists get a discount.'),
  stall('food', 900, 'fries', '🍟', 'Fries', 'One portion, four forks.'),
  stall('food', 1_000, 'hotdog', '🌭', 'Hot Dogs', 'Mustard finds every shirt.'),
  stall('food', 1_100, 'donut', '🍩', 'Donuts', 'The hole is free.'),
  stall('food', 1_200, 'waffle', '🧇', 'Waffles', 'Crisp, warm, gone.'),
  stall('food', 1_400, 'taco', '🌮', 'Tacos', 'Eat it over somebody else.'),
  stall('food', 1_600, 'pizza', '🍕', 'Pizza', 'By the slice, by the mile.'),
  stall('food', 1_800, 'burger', '🍔', 'Burgers', 'Ride first. Trust us.'),
  stall('food', 1_000, 'icecream', '🍦', 'Ice Cream', 'It melts faster than the queue.'),

  stall('drink', 500, 'lemonade', '🍋', 'Lemonade', 'Your first business, with a view.'),
  stall('drink', 700, 'drinks', '🥤', 'Cold Drinks', 'Ice up to the top.'),
  stall('drink', 900, 'coffee', '☕', 'Coffee', 'For the parents.'),
  stall('drink', 1_200, 'bubbletea', '🧋', 'Bubble Tea', 'Chew your drink.'),

  stall('toilet', 1_000, 'toilets', '🚻', 'Toilets', 'The most visited attraction.'),
  stall('map', 400, 'info', 'ℹ️', 'Information', 'Yes, you are here.'),
  stall('plaster', 800, 'firstaid', '⛑️', 'First Aid', 'Knees, mostly.'),
  stall('cash', 1_500, 'atm', '🏧', 'Cash Machine', 'Beeps before it says no.'),

  stall('treat', 600, 'balloons', '🎈', 'Balloons', 'Three a day reach the clouds.'),
  stall('treat', 1_000, 'hats', '🎩', 'Hats', 'Replaces the one on the coaster track.'),
  stall('treat', 1_500, 'souvenir', '🛍️', 'Souvenirs', 'Proof that you were brave.'),
  stall('treat', 2_000, 'toyshop', '🧸', 'Toy Shop', 'Between the exit and the car park.'),
  stall('treat', 2_200, 'photobooth', '📸', 'Photo Booth', 'Four pictures, one with open eyes.'),
  stall('treat', 2_800, 'arcade', '🕹️', 'Arcade', 'Rain? What rain?'),
];
