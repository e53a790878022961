/**
 * Runs before everything else in each process of tests that live at another time. It goes by ten times as slowly there, so that
 * five minutes to midnight are enough for all of them.
 */
const { TEST_TIME = '', TESTS_BEGAN } = process.env;
const { now } = Date;
Date.now = () => Date.parse(TEST_TIME) + Math.floor((now() - Number(TESTS_BEGAN)) / 10);
globalThis.Date = new Proxy(Date, {
  construct: (date, given, made) => Reflect.construct(date, given.length ? given : [date.now()], made),
});
