export interface MeetingPoint {
  icon: string;
  name: string;
  line: string;
  x: number;
  y: number;
  /** The city's building there. Stands next to a clan's headquarters if they take the middle of the block. */
  stands?: { item: string; x: number; y: number };
}

export const SPOTS: readonly MeetingPoint[] = [
  spot('🏛️', 'Town Square', 'Wall Street · Downtown', [35, 33], 'sq_clock'),
  spot('🌳', 'Lake Park', 'Picnic by the lake', [12, 13]),
  spot('🏖️', 'The Pier', 'The harbour at the beach', [60, 38], 'sq_mast'),
  spot('🎡', 'Ruro Redur gate', 'Meet before a ride', [41, 38], 'sq_gate'),
  spot('🛍️', 'Market Square', 'Stalls and street food', [35, 19], 'sq_market'),
  spot('🎨', 'Arts Plaza', 'Sculptures and street art', [19, 35], 'sq_arts'),
  spot('🏰', 'Old Town Square', 'Lanterns and benches', [35, 51], 'sq_lanterns', [36, 51]),
  spot('🌳', 'Green Park', 'Gazebo and playground', [51, 35], 'sq_green', [52, 35]),
  spot('🏟️', 'Stadium Plaza', 'Match day meet-up', [35, 62]),
  spot('🔥', 'Suburbs BBQ', 'Weekend barbecue', [27, 11], 'sq_barbecue'),
];

function spot(
  icon: string,
  name: string,
  line: string,
  [x, y]: readonly [number, number],
  item?: string,
  [standsX, standsY]: readonly [number, number] = [x, y],
): MeetingPoint {
  return { icon, name, line, x, y, ...(item && { stands: { item, x: standsX, y: standsY } }) };
}
