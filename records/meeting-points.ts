/** Where players of the main city meet. What stands there belongs to the city. */

export interface MeetingPoint {
  icon: string;
  name: string;
  line: string;
  x: number;
  y: number;
}

export const SPOTS: readonly MeetingPoint[] = [
  { icon: '🏛️', name: 'Town Square', line: 'Wall Street · Downtown', x: 35, y: 33 },
  { icon: '🌳', name: 'Lake Park', line: 'Picnic by the lake', x: 12, y: 13 },
  { icon: '🏖️', name: 'The Pier', line: 'The harbour at the beach', x: 60, y: 38 },
  { icon: '🎡', name: 'Ruro Redur gate', line: 'Meet before a ride', x: 41, y: 38 },
  { icon: '🛍️', name: 'Market Square', line: 'Stalls and street food', x: 35, y: 19 },
  { icon: '🎨', name: 'Arts Plaza', line: 'Sculptures and street art', x: 19, y: 35 },
  { icon: '🏰', name: 'Old Town Square', line: 'Lanterns and benches', x: 35, y: 51 },
  { icon: '🌲', name: 'Green Park', line: 'Gazebo and playground', x: 51, y: 35 },
  { icon: '🏟️', name: 'Stadium Plaza', line: 'Match day meet-up', x: 35, y: 63 },
  { icon: '🔥', name: 'Suburbs BBQ', line: 'Weekend barbecue', x: 27, y: 11 },
];
