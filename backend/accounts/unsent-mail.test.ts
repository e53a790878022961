import net from 'node:net';
import { expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';

/** Until then, the mail server drops all connections. */
let works = false;
let mails = 0;
let sent = '';
const mailServer = net.createServer((mailer) => {
  if (!works) return mailer.destroy();
  mailer.write('220 ready\r\n');
  mailer.on('data', (data) => {
    const line = String(data);
    sent += line;
    if (line.startsWith('DATA')) mails++;
    if (line.startsWith('DATA')) mailer.write('354 go\r\n');
    else if (/^(EHLO|MAIL|RCPT|QUIT)|(^|\n)\.\r\n$/.test(line)) mailer.write('250 ok\r\n');
  });
});
await new Promise<void>((ready) => mailServer.listen(0, ready));
const { port } = mailServer.address() as net.AddressInfo;

const server = testServer({
  CONFIRM_BY_MAIL: 'true',
  MAIL_SERVER: `smtp://localhost:${port}`,
  SITE_ADDRESS: 'https://city.test',
});

test('after a failed mail, signing up again sends another one', async () => {
  const account = { email: 'patient@city.test', password: 'long enough' };
  const ask = (path: string, payload = account) => server.running.ask(`/auth/v1/${path}`, payload);
  await expect(ask('signup')).rejects.toThrow('mail_not_sent');
  works = true;
  await expect(ask('token?grant_type=password')).rejects.toThrow('email not confirmed');
  expect(mails).toBe(1);
  expect(await ask('signup')).toMatchObject({ email: account.email });
  expect(mails).toBe(2);
});

/** The links in all mails, newest first. */
function links() {
  const text = sent.replaceAll('=\r\n', '').replaceAll('=3D', '=');
  return Array.from(text.matchAll(/https:\/\/city\.test(\/auth\/\S+)/g), ([, path]) => path ?? '').reverse();
}

/** Opens a link of a mail, and returns the type of the sign-in. */
async function press(link = '', password?: string) {
  const body = password ? new URLSearchParams({ password }) : null;
  const { headers } = await server.fetch(link, { method: 'POST', body });
  return /[#&]type=(\w+)/.exec(headers.get('location') ?? '')?.[1];
}

test("signing up with another person's address neither gives access nor blocks them", async () => {
  works = true;
  const ask = (path: string, password = '', email = 'owner@city.test') =>
    server.running.ask(`/auth/v1/${path}`, { email, password });
  const signIn = (password: string) => ask('token?grant_type=password', password);
  for (let mails = 0; mails < 6; mails++) await ask('signup', 'of a stranger');
  const [ofStranger] = links();
  await ask('signup', 'of the owner');
  await ask('recover');
  expect(await press(ofStranger, 'of a stranger')).toBeUndefined();
  expect(await press(ofStranger, 'of the owner')).toBe('signup');
  await expect(signIn('of a stranger')).rejects.toThrow('invalid login credentials');
  await signIn('of the owner');
  await expect(ask('signup', 'of a stranger')).rejects.toThrow('already registered');

  // The stranger may also be the last one to sign up.
  await ask('signup', 'of a stranger', 'late@city.test');
  expect(await press(links()[0])).toBe('recovery');
  await expect(ask('token?grant_type=password', 'of a stranger', 'late@city.test')).rejects.toThrow(
    'invalid login credentials',
  );
});
