import { spawn } from 'node:child_process';
import type { Call } from './routes/Route';

const texts = {
  en: {
    subject: 'A new password for Dravik Pro',
    body: (name: string, link: string) =>
      `Hello ${name},\n\nchoose a new password here, within an hour:\n${link}\n\nIf you have not asked for it, there is nothing to do: the old one still works.\n`,
  },
  ru: {
    subject: 'Новый пароль для Dravik Pro',
    body: (name: string, link: string) =>
      `Здравствуйте, ${name}!\n\nПридумать новый пароль можно здесь, в течение часа:\n${link}\n\nЕсли вы об этом не просили, ничего делать не нужно: старый пароль по-прежнему работает.\n`,
  },
};

interface Letter {
  readonly username: string;
  readonly email: string;
  readonly link: string;
  readonly language: Call['language'];
}

/** Mails a link to a new password. `program` is a command that accepts mail in the same way as sendmail. */
export function mailLink(
  program: readonly string[],
  { username, email, link, language }: Letter,
): Promise<void> {
  const { subject, body } = texts[language];
  const headers = [
    `To: ${email}`,
    `Subject: =?UTF-8?B?${encode(subject)}?=`,
    'MIME-Version: 1.0',
    'Content-Type: text/plain; charset=utf-8',
    'Content-Transfer-Encoding: base64',
  ];
  const [command, ...options] = program;
  return new Promise((resolve, reject) => {
    // The last argument is the recipient. After "--", it can't be mistaken for an option.
    const mailer = spawn(command!, [...options, '-i', '--', email], { stdio: ['pipe', 'ignore', 'inherit'] });
    mailer.on('error', reject);
    mailer.on('close', (code) =>
      code === 0 ? resolve() : reject(new Error(`${command} failed with exit code ${code}`)),
    );
    // Ignore errors here: the mail program may end before it has read everything. Its exit code says whether
    // it has failed.
    mailer.stdin.on('error', () => {});
    mailer.stdin.end(`${headers.join('\n')}\n\n${encode(body(username, link)).replace(/.{76}/g, '$&\n')}\n`);
  });
}

const encode = (text: string): string => Buffer.from(text).toString('base64');
