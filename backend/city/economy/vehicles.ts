/** Cars cost coins; everything else costs $KORL. */
import type { CarModel, VehicleKind } from '../../../records/city.ts';

function car(lvl: number, code: string, name: string, cost: number, blurb: string): CarModel {
  return { code, name, kind: 'car', cost, korl: null, lvl, blurb };
}

function craft(
  kind: VehicleKind,
  lvl: number,
  code: string,
  name: string,
  korl: number,
  blurb: string,
): CarModel {
  return { code, name, kind, cost: 0, korl, lvl, blurb };
}

/** In the order of the showroom. */
export const vehicles: CarModel[] = [
  car(3, 'hatch', 'Hatchback', 8_000, 'Small, nippy and never short of a parking space.'),
  car(4, 'sedan', 'Sedan', 14_000, 'Four doors, one owner: you.'),
  car(5, 'pickup', 'Pickup', 22_000, 'For everybody who is always building something.'),
  car(8, 'van', 'Van', 40_000, 'Room for the whole clan.'),
  car(9, 'taxi', 'Taxi', 50_000, 'Yellow, busy and seen all over town.'),
  car(10, 'suv', 'SUV', 65_000, 'High seats and a good view of your land.'),
  car(17, 'lux', 'Limousine', 200_000, 'Arrive late. Everybody will wait.'),
  car(19, 'sports', 'Sports Car', 320_000, 'From Downtown to the beach before the light turns red.'),
  car(25, 'super', 'Supercar', 900_000, 'There are faster things, but they have wings.'),
  craft('water', 5, 'kayak', 'Kayak', 300, 'Quiet water, strong arms. Rent it out when you are tired.'),
  craft('water', 7, 'jetski', 'Jet Ski', 1_000, 'Makes waves, and rent when others ride it.'),
  craft('boat', 12, 'sail', 'Sailing Boat', 2_500, 'Costs nothing to run but patience.'),
  craft('boat', 14, 'speedboat', 'Speedboat', 5_000, 'Up the coast and back before lunch.'),
  craft('boat', 22, 'yacht', 'Yacht', 20_000, 'A villa that follows the weather.'),
  craft('boat', 28, 'megayacht', 'Mega Yacht', 60_000, 'The harbour looks smaller when it is home.'),
  craft('jet', 27, 'jet', 'Private Jet', 100_000, 'Parked at the airport with your name on it.'),
];
