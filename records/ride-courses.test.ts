import { expect, test } from 'vitest';
import { COURSES, type CourseRide, courseAt } from './ride-courses.ts';

const rides = Object.keys(COURSES) as CourseRide[];

test.each(rides)('the way through %s closes without a jump, and no picture is left out in a bend', (ride) => {
  const steps = Array.from({ length: 400 }, (_, step) => courseAt(ride, step / 400));
  for (const [index, { place, facing }] of steps.entries()) {
    const next = steps[(index + 1) % steps.length] ?? steps[0];
    const distance = Math.hypot(...place.map((value, axis) => (next?.place[axis] ?? 0) - value));
    expect(distance).toBeLessThan(1);
    expect([0, 1, 15]).toContain(((next?.facing ?? 0) - facing + 16) % 16);
  }
});

test('vehicles on the front side face +x, which is picture 0', () => {
  expect(courseAt('gokarts', 1 / 14).facing).toBe(0);
});
