/**
 * Runs before everything else in each process of tests that live at another time. It goes by ten times as slowly there, so that
 * five minutes to midnight are enough for all of them. Journeys wait for what takes its time, and so live at the usual pace.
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
