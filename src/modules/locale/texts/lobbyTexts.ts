import type { Texts } from '../Language';

/** Texts for the lobby, its tables and the chat. */
export const lobbyTexts = {
  // A table in the list and its seats
  LOBBY_TABLE_PRO: { en: 'Prestige, ${place} place', ru: 'Престиж, ${place} место' },
  LOBBY_TABLE_AMATEUR: { en: 'Amateur', ru: 'Любитель' },
  LOBBY_TABLE_ATTENDANCE: { en: 'presence', ru: 'участие' },
  LOBBY_TABLE_GAMES: { en: 'played: ${games}', ru: 'сыграно: ${games}' },
  LOBBY_TABLE_VACANCY: { en: 'Vacancy', ru: 'Свободно' },
  LOBBY_TABLE_BOT: { en: 'Bot', ru: 'Бот' },
  LOBBY_TABLE_BOT_LABEL_EASY: { en: 'Easy', ru: 'Простой' },
  LOBBY_TABLE_BOT_LABEL_NORMAL: { en: 'Normal', ru: 'Нормальный' },
  LOBBY_TABLE_BOT_LABEL_HARD: { en: 'Hard', ru: 'Сложный' },
  LOBBY_TABLE_ENTER: { en: 'Enter', ru: 'Войти' },
  LOBBY_TABLE_REPLACE: { en: 'Replace', ru: 'Заменить' },
  LOBBY_TABLE_RETURN: { en: 'Return', ru: 'В игру' },

  /** The number of players is always 2 to 4, so one Russian plural is enough. */
  TABLE_PLAYERS: { en: '${count} players', ru: '${count} игрока' },
  TABLE_POOL: { en: 'pool', ru: 'пуля' },
  LOBBY_CREATE: { en: 'Create', ru: 'Создать' },
  LOBBY_NO_TABLE: { en: 'No table yet.', ru: 'Столов пока нет.' },
  LOBBY_OPEN_ONE: { en: 'Open one and invite your friends', ru: 'Откройте свой и пригласите друзей' },

  // Filters for the list of tables. Numbers in parentheses are sizes of the pool
  FILTER_MY_ROOMS: { en: 'My tables', ru: 'Мои столы' },
  FILTER_LABEL_2PLAYERS: { en: '2 Players', ru: '2 Игрока' },
  FILTER_LABEL_3PLAYERS: { en: '3 Players', ru: '3 Игрока' },
  FILTER_LABEL_4PLAYERS: { en: '4 Players', ru: '4 Игрока' },
  FILTER_LABEL_PACE_FAST: { en: 'Fast (0-11)', ru: 'Быстрая (0-11)' },
  FILTER_LABEL_PACE_AVERAGE: { en: 'Average (12-32)', ru: 'Средняя (12-32)' },
  FILTER_LABEL_PACE_LONG: { en: 'Long (33-60)', ru: 'Длинная (33-60)' },
  FILTER_LABEL_PACE_VERYLONG: { en: 'Very Long (61+)', ru: 'Очень Длинная (61+)' },
  FILTER_LABEL_HAS_ONLINE_1: { en: 'Online one or more', ru: 'Онлайн один или больше' },
  FILTER_LABEL_HAS_ONLINE_2: { en: 'Online two or more', ru: 'Онлайн двое или больше' },
  FILTER_LABEL_HAS_ONLINE_3: { en: 'Online three', ru: 'Онлайн трое' },

  // Alerts before the user joins or opens a table, or starts its game
  START_GAME_ALERT_PIN_CODE_REQUIRED_HEADER: { en: 'Private table', ru: 'Приватный стол' },
  START_GAME_ALERT_PIN_CODE_REQUIRED_TEXT: {
    en: 'This is a private table, you could enter it only with a PIN code. PIN code can be provided by players who are already at the table.\n\nEnter a PIN code:\n',
    ru: 'Это приватный стол, вы можете войти в него только с PIN кодом. Код для входа в стол могут сообщить участники стола.\n\nВведите PIN код:\n',
  },
  START_GAME_ALERT_ALREADY_STARTED_HEADER: { en: 'Game in progress', ru: 'Игра уже начата' },
  START_GAME_ALERT_ALREADY_STARTED_TEXT: {
    en: "You will replace one of bots and it's pool will be yours. Join game in progress?",
    ru: 'Вы замените одного из ботов и его пуля станет вашей. Присоединиться к уже начатой игре?',
  },
  START_GAME_ALERT_PRO_HEADER: { en: 'Prestige league table', ru: 'Стол Престижной лиги' },
  START_GAME_ALERT_PRO_TEXT: {
    en: 'By taking place on this table you will bet your rating against the rating of the strongest opponents. Leaving the table before game is concluded is punished by severe fine.',
    ru: 'Заняв место за этим столом, вы поставите свой рейтинг против рейтинга сильнейших соперников. Выход из-за стола до окончания игры наказывается суровым штрафом.',
  },
  START_GAME_ALERT_PRO_WAITING: {
    en: 'So is keeping the others waiting for several minutes. If they have broken off the game themselves, you may leave without a fine.',
    ru: 'Так же наказывается тот, кто заставляет остальных ждать несколько минут. Если игру прервали они сами, вы можете уйти без штрафа.',
  },
  START_GAME_ALERT_FREE_PLACES_HEADER: { en: 'Have free places', ru: 'Есть свободные места' },
  START_GAME_ALERT_FREE_PLACES_TEXT: {
    en: 'Bots will take unallocated places, but new players would be able to join the table at any time.',
    ru: 'Боты займут незанятые места, однако новые игроки смогут присоединиться в любое время.',
  },
  START_GAME_ALERT_CONFIRM_RESET_HEADER: { en: 'User has left', ru: 'Игрок покинул стол' },
  START_GAME_ALERT_CONFIRM_RESET_TEXT: {
    en: 'One of the players left the table. You can still start the game with current players; the bot will take an empty place',
    ru: 'Один из игроков покинул стол. Вы всё-равно можете начать игру в текущем составе, пустующее место займет бот',
  },

  // The chat at a table
  CHAT_USERS_HEADER: { en: 'Chat with ${users}', ru: 'Чат с ${users}' },
  CHAT_STATUS_ONLINE: { en: '${username} is now at the table', ru: '${username} теперь за столом' },
  CHAT_STATUS_AWAY: { en: '${username} is away', ru: '${username} не за столом' },
  CHAT_STATUS_OFFLINE: { en: '${username} is offline', ru: '${username} не в сети' },
  CHAT_STATUS_BOT_REPLACED: { en: '${username} is replaced by bot', ru: 'Вместо ${username} играет бот' },
  CHAT_STATUS_CHAT_ENABLED: { en: '${username} enabled the chat', ru: 'У ${username} включён чат' },
  CHAT_STATUS_CHAT_DISABLED: { en: '${username} disabled the chat', ru: 'У ${username} отключён чат' },
  CHAT_ANNOUNCE_HEADER: { en: 'SERVER UPDATE', ru: 'ОБНОВЛЕНИЕ СЕРВЕРА' },
  CHAT_ANNOUNCE_RESTART_IMMINENT: {
    en: 'Server will be restarted in several minutes. You can continue game right after.',
    ru: 'Сервер будет перезапущен через несколько минут. Вы сможете продолжить игру сразу же после.',
  },
  CHAT_BLOCKED_TOAST: {
    en: 'Your chat access is temporarily suspended for violating our terms of use.',
    ru: 'Ваш доступ к чату временно заблокирован за нарушение условий использования нашего сервиса.',
  },

  // Invitations to a table
  ALERT_LEAVE_FOR_INVITATION_HEADER: { en: 'Your game is still on', ru: 'Ваша игра ещё идёт' },
  ALERT_LEAVE_FOR_INVITATION_TEXT: {
    en: 'The invitation leads to another table. Leave this game, in which others wait for you?',
    ru: 'Приглашение ведёт за другой стол. Покинуть эту игру, в которой вас ждут другие?',
  },
  SHARE_DIALOG_HEADER: { en: 'DravikPro invitation', ru: 'Приглашение DravikPro' },
  SHARE_DIALOG_TEXT: {
    en: 'Hello, I invite you to table in DravikPro:\n${link}\n\n${convention}, ${pool}: ${traits}',
    ru: 'Привет, я приглашаю вас за стол DravikPro:\n${link}\n\n${convention}, ${pool}: ${traits}',
  },

  TOAST_INVITATION_COPIED: {
    en: 'The invitation is copied. Paste it into a message.',
    ru: 'Приглашение скопировано. Вставьте его в сообщение.',
  },

  // Links to legal pages
  LINK_PRIVACY_POLICY_BUTTON: { en: 'Privacy statement', ru: 'Политика конфиденциальности' },
  LINK_TERMS_OF_USE_BUTTON: { en: 'Terms of Use', ru: 'Условия использования' },
} satisfies Texts;
