import net from 'node:net';
import { expect, test } from 'vitest';
import { testServer } from '../testing/city.ts';

/** Turns everybody away until it works. */
let works = false;
let mails = 0;
let sent = '';
const mailServer = net.createServer((mailer) => {
  if (!works) return mailer.destroy();
  mailer.write('220 ready\r\n');
  mailer.on('data', (data) => {
    const said = String(data);
    sent += said;
    if (said.startsWith('DATA')) mails++;
    if (said.startsWith('DATA')) mailer.write('354 go\r\n');
    else if (/^(EHLO|MAIL|RCPT|QUIT)|(^|\n)\.\r\n$/.test(said)) mailer.write('250 ok\r\n');
  });
});
await new Promise<void>((ready) => mailServer.listen(0, ready));
const { port } = mailServer.address() as net.AddressInfo;

const server = testServer({
  CONFIRM_BY_MAIL: 'true',
  MAIL_SERVER: `smtp://localhost:${port}`,
  SITE_ADDRESS: 'https://city.test',
});

test('whoever got no mail, as the mail server was down, gets one by trying again', async () => {
  const account = { email: 'patient@city.test', password: 'long enough' };
  const ask = (path: string, given = account) => server.running.ask(`/auth/v1/${path}`, given);
  await expect(ask('signup')).rejects.toThrow('mail_not_sent');
  works = true;
  await expect(ask('token?grant_type=password')).rejects.toThrow('email not confirmed');
  expect(mails).toBe(1);
  expect(await ask('signup')).toMatchObject({ email: account.email });
  expect(mails).toBe(2);
  await expect(ask('signup', { ...account, password: 'of a stranger' })).rejects.toThrow(
    'already registered',
  );
});

test('a mail never activates the password that somebody else has chosen since', async () => {
  works = true;
  const email = 'owner@city.test';
  const ask = (path: string, password: string) => server.running.ask(`/auth/v1/${path}`, { email, password });
  const signIn = (password: string) => ask('token?grant_type=password', password);
  await ask('signup', 'of the owner');
  await server.running.advance(23 * 3600, 'city');
  await expect(signIn('of the owner')).rejects.toThrow('email not confirmed');
  const text = sent.replaceAll('=\r\n', '').replaceAll('=3D', '=');
  const [, link = ''] = /.*https:\/\/city\.test(\/auth\/\S+)/s.exec(text) ?? [];
  await server.running.advance(2 * 3600, 'city');
  await ask('signup', 'of a stranger');
  const opened = await server.fetch(link, { method: 'POST' });
  expect(opened.headers.get('location')).toContain('error_description');
  await expect(signIn('of a stranger')).rejects.toThrow('email not confirmed');
});

test('whoever sets a new password by mail lets nobody in who had signed up with that address', async () => {
  works = true;
  const given = { email: 'owned@city.test', password: 'of a stranger' };
  const ask = (path: string) => server.running.ask(`/auth/v1/${path}`, given);
  await ask('signup');
  await ask('recover');
  const text = sent.replaceAll('=\r\n', '').replaceAll('=3D', '=');
  const [, link = ''] = /.*https:\/\/city\.test(\/auth\/\S+)/s.exec(text) ?? [];
  const opened = await server.fetch(link, { method: 'POST' });
  expect(opened.headers.get('location')).toContain('type=recovery');
  await expect(ask('token?grant_type=password')).rejects.toThrow('invalid login credentials');
});
