/** Twice a week, for an hour, every burn of $KORL counts double. One suits the evening in Europe, the other one in America. */
const happyHours = [
  { weekday: 3, hour: 18 },
  { weekday: 6, hour: 2 },
];

const HAPPY = 2;

/** What a burn at this time is multiplied by. The hours are those of UTC. */
export function burnMultiplier(at: Date) {
  const isHappy = happyHours.some(
    ({ weekday, hour }) => weekday === at.getUTCDay() && hour === at.getUTCHours(),
  );
  return isHappy ? HAPPY : 1;
}
