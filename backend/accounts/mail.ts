import { createTransport } from 'nodemailer';
import { DAY } from '../../records/time.ts';
import { awaitService } from '../outages.ts';
import type { Store } from '../store.ts';

export interface Mail {
  to: string;
  subject: string;
  text: string;
}

export type SendMail = (mail: Mail) => Promise<unknown>;

/** An error with a response code is a refusal, not an outage. */
function isOutage(error: unknown) {
  return !(error as { responseCode?: number }).responseCode;
}

/** Sends mails through a mail server. Without one, stores them for a day, to read them on the local mail page. */
export function createMailer(store: Store, mailServer: string, sender: string): SendMail {
  if (mailServer) {
    const transport = createTransport(mailServer, { from: sender });
    return (mail) => awaitService('The mail server', transport.sendMail(mail), isOutage);
  }
  return ({ to, subject, text }) =>
    store.atomic(async (call) => {
      await call.one`delete from mails where at < ${new Date(call.now.getTime() - DAY)}`;
      await call.one`insert into mails (at, "to", subject, text) values (${call.now}, ${to}, ${subject}, ${text})`;
    });
}
