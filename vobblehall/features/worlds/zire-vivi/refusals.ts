import { parkRules } from '../../../../records/worlds/zire-vivi/catalogue.ts';

const { fee, ridePrice, stallPrice, noteLetters } = parkRules;

/** The server's error codes, with their messages. */
export const REFUSALS = {
  need_korl: 'You already have 2 of this ride. The 3rd one is paid in $KORL.',
  no_space: 'There is no room left at that place.',
  not_in_park: 'That is not in your park any more.',
  cant_turn: "This ride is not square, so it can't be turned.",
  park_price: `Rides cost guests up to ${ridePrice.most} coins, stalls up to ${stallPrice.most}.`,
  park_fee: `A ticket costs up to ${fee.most} coins.`,
  till_empty: 'The till is still empty. Guests pay all day and all night.',
  ticket_changed: 'The ticket costs more by now, so you came in for free.',
  no_park: 'This player has no park yet.',
  own_park: 'That is your own park.',
  once_a_day: 'You already did that today. Come back tomorrow.',
  park_note: `Write a short note without links (max ${noteLetters} characters).`,
};
