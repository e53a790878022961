/** What belongs to the city and can be owned in shares. */
import type { Action } from '../events.ts';

export interface Company {
  code: string;
  icon: string;
  name: string;
  about: string;
  /** The company gets its part of the coins that players pay the city for these. */
  earnsFrom: Action[];
  /** Of the first share. */
  price: number;
}

export const companies: Company[] = [
  {
    code: 'AIR',
    icon: '✈️',
    name: 'Korl Zezo Airport',
    about: 'Flies the guests to every theme park. The peanuts are extra.',
    earnsFrom: ['buildRide', 'visitPark'],
    price: 250,
  },
  {
    code: 'ARENA',
    icon: '🏟️',
    name: 'Divo Arena',
    about: 'Bulls, Bears, races and golf. The roof leaks only on Bears.',
    earnsFrom: ['bet', 'race', 'playArcade', 'playGolf'],
    price: 200,
  },
  {
    code: 'PORT',
    icon: '⛴️',
    name: 'Korl Harbor',
    about: 'Every brick in this city came ashore here. So did the gulls.',
    earnsFrom: ['build', 'repair'],
    price: 300,
  },
  {
    code: 'METRO',
    icon: '🎟️',
    name: 'Zezo Metro',
    about: 'Grows with every new street. On time, give or take.',
    earnsFrom: ['buyLand', 'upgrade'],
    price: 300,
  },
];

export const companyRules = {
  /** For each so many players, so that newcomers find some. */
  shares: 1_000,
  players: 10,
  /** Of what the city is paid on a day. */
  income: 0.01,
  /** Of the first price of all shares: no company pays more a day, so the first owners can't get rich overnight. */
  mostIncome: 0.004,
  mostOwned: 0.2,
};
