/** Time passes thirty times faster for the server that loads this, so that rent comes while a journey looks on. */
const { now } = Date;
const start = now();

Date.now = () => start + (now() - start) * 30;
globalThis.Date = new Proxy(Date, {
  construct: (date, values) => Reflect.construct(date, values.length ? values : [date.now()]),
});
