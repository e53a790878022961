/** Runs before everything else in a process whose clock is moved by `CLOCK_AHEAD` milliseconds. */
const ahead = Number(process.env.CLOCK_AHEAD);
const { now } = Date;
Date.now = () => now() + ahead;
globalThis.Date = new Proxy(Date, {
  construct: (date, given, made) => Reflect.construct(date, given.length ? given : [now() + ahead], made),
  apply: () => new Date().toString(),
});
