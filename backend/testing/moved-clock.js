/**
 * Sets the clock to `TEST_TIME`, before anything else runs in the process. Time passes ten times as slowly, so that
 * five minutes before midnight are enough for all tests. Journeys wait for real events, so they run at the normal pace.
 */
const { TEST_TIME = '', TESTS_BEGAN } = process.env;
const { now } = Date;
function moved() {
  const { TEST_PACE = 0.1 } = process.env;
  return Date.parse(TEST_TIME) + Math.floor((now() - Number(TESTS_BEGAN)) * Number(TEST_PACE));
}
Date.now = moved;
globalThis.Date = new Proxy(Date, {
  construct: (date, given, made) => Reflect.construct(date, given.length ? given : [moved()], made),
});
