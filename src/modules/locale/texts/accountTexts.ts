import type { Texts } from '../Language';

/** Texts for the account, profiles, the leaderboard, and errors in online play. */
export const accountTexts = {
  // Errors below the fields of the login form
  AUTH_ERROR_USERNAME: { en: 'User name is not valid', ru: 'Имя пользователя не является допустимым' },
  AUTH_ERROR_USERNAME_SPACE: { en: 'Please do not use spaces', ru: 'Пожалуйста без пробелов' },
  AUTH_ERROR_PASSWORD: { en: 'Password is too short', ru: 'Пароль слишком короткий' },
  AUTH_ERROR_EMAIL: { en: 'Email is not valid', ru: 'Email не является допустимым' },
  AUTH_ERROR_401: { en: 'Username or password is incorrect', ru: 'Неверное имя пользователя или пароль' },
  AUTH_ERROR_401_PROFANITY: {
    en: 'Username contains not allowed expressions',
    ru: 'Имя пользователя содержит недопустимые выражения',
  },
  AUTH_ERROR_403_USERNAME: {
    en: 'A user with the same username already exists',
    ru: 'Пользователь с таким именем уже существует',
  },
  AUTH_ERROR_403_EMAIL: {
    en: 'A user with the same email already exists',
    ru: 'Пользователь с таким email уже существует',
  },
  AUTH_ERROR_403_UNKNOWN: { en: 'Unknown error during sign up', ru: 'Неизвестная ошибка при регистрации' },
  AUTH_ERROR_408: { en: 'Service unavailable', ru: 'Сервер недоступен' },
  AUTH_ERROR_429: {
    en: 'Too many attempts, please try again later',
    ru: 'Слишком много попыток, попробуйте позднее',
  },
  AUTH_ERROR_STORE: {
    en: 'This browser keeps no data, so you cannot stay signed in. Allow it to store data for this page.',
    ru: 'Браузер не сохраняет данные, поэтому войти нельзя. Разрешите ему хранить данные этой страницы.',
  },
  AUTH_ERROR_502: { en: 'Internet connection is offline', ru: 'Нет соединения с Интернетом' },
  AUTH_ERROR_UNKNOWN: { en: 'Unknown error, code ${code}', ru: 'Неизвестная ошибка, код ${code}' },

  // Login and sign-up. INFO_AUTH_MAIN_INFO is shown as a list with an item for each line
  AUTH_INVITATION_BY: {
    en: '${user} invites you to a table: ${convention}, pool ${pool}. Sign up or log in, and you are there.',
    ru: '${user} приглашает вас за стол: ${convention}, пуля ${pool}. Создайте аккаунт или войдите, и вы за столом.',
  },
  AUTH_INVITATION: {
    en: 'You are invited to a table. Sign up or log in, and you are there.',
    ru: 'Вас приглашают за стол. Создайте аккаунт или войдите, и вы за столом.',
  },
  AUTH_SESSION_ENDED: {
    en: 'You were signed out: the password was changed, or the account is to be deleted. Sign in, and the account stays.',
    ru: 'Сеанс завершён: пароль изменили или запросили удаление аккаунта. Войдите, и аккаунт сохранится.',
  },
  INFO_AUTH_MAIN_TOP: { en: 'Dravik account advantages:', ru: 'Преимущества учётной записи Dravik:' },
  INFO_AUTH_MAIN_INFO: {
    en: 'Misère of the day puzzles - FOR FREE\nPlay online with friends, other professionals or bots\nShared online progress on all your devices',
    ru: 'Задачи Мизера дня - БЕСПЛАТНО\nИгра онлайн с друзьями, другими профессионалами или ботами\nОбщий прогресс онлайн на всех своих устройствах',
  },
  INFO_AUTH_MAIN_BOTTOM: { en: 'Register now!', ru: 'Регистрируйтесь сейчас!' },
  PLACEHOLDER_USERNAME: { en: 'Username', ru: 'Имя пользователя' },
  PLACEHOLDER_PASSWORD: { en: 'Password', ru: 'Пароль' },
  PLACEHOLDER_EMAIL: { en: 'Email', ru: 'Email' },
  AUTH_PASSWORD_WEAK: { en: 'Password too weak', ru: 'Пароль слишком слабый' },
  AUTH_PASSWORD_MEDIUM: { en: 'Medium password', ru: 'Средний пароль' },
  AUTH_PASSWORD_STRONG: { en: 'Strong password', ru: 'Сильный пароль' },
  AUTH_MODE_LOGIN_LABEL: { en: "Don't have an account yet?", ru: 'Нет аккаунта?' },
  AUTH_MODE_SIGNUP_LABEL: { en: 'Have an account?', ru: 'Есть аккаунт?' },
  AUTH_PASSWORD_RESET_LABEL: { en: 'Forgot your password?', ru: 'Забыли пароль?' },
  INFO_SIGNUP_HEADER: { en: 'Info', ru: 'Инфо' },
  INFO_SIGNUP_USERNAME: {
    en: 'Only latin or cyrillic characters, numbers and underscore. Maximum length is 16 chars',
    ru: 'Только латинские или кириллические буквы, цифры и подчёркивание. Максимальная длина 16 символов',
  },
  INFO_SIGNUP_PASSWORD: {
    en: 'No restrictions for password, but it should not be empty',
    ru: 'Для пароля нет ограничений, однако он не должен быть пустым',
  },
  INFO_SIGNUP_EMAIL: {
    en: 'Please enter an email address that you have access to. It is used to recover your password, and we give the address to nobody else.',
    ru: 'Пожалуйста, укажите адрес электронной почты, к которому у вас есть доступ. Он понадобится, если вы забудете пароль и захотите его восстановить. Мы никому не передаём этот адрес.',
  },

  // The form for resetting a password
  PASSWORD_RESET_USERNAME_PLACEHOLDER: { en: 'Username', ru: 'Имя пользователя' },
  PASSWORD_RESET_EMAIL_PLACEHOLDER: { en: 'Email', ru: 'Email' },
  PASSWORD_RESET_STATUS_READY_TEXT: {
    en: 'Please provide username and email you specified at registration.',
    ru: 'Пожалуйста введите имя пользователя и email который вы указали при регистрации',
  },
  PASSWORD_RESET_STATUS_SENDING: { en: 'Sending request...', ru: 'Отправляю запрос...' },
  PASSWORD_RESET_STATUS_DONE: {
    en: 'Done. Please check your email (including spam and junk folders).',
    ru: 'Готово. Пожалуйста проверьте вашу почту (включая папки со спамом)',
  },
  PASSWORD_RESET_STATUS_NOT_MAILED: {
    en: 'The link to a new password is ready. This server sends no mail: ask whoever runs it for the link.',
    ru: 'Ссылка для нового пароля готова. Этот сервер не отправляет почту: попросите ссылку у того, кто его держит.',
  },
  PASSWORD_RESET_STATUS_ERROR: {
    en: 'Error occurred, please try again later\n\n${error}',
    ru: 'Произошла ошибка, попробуйте позднее\n\n${error}',
  },
  PASSWORD_RESET_STATUS_NOT_SENT: {
    en: 'Reset link was not sent because you already requested one recently. Next request can be processed in ${timeToExpire} minutes.',
    ru: 'Ссылка для сброса пароля не была отправлена, поскольку вы недавно уже её отправляли. Следующая ссылка может быть отправлена через ${timeToExpire} минут.',
  },
  PASSWORD_RESET_ERROR_404: {
    en: 'Could not find a user with this username and email',
    ru: 'Пользователь с таким именем и email не найден',
  },

  // The user's profile
  PROFILE_LABEL_MAX_RATING: { en: 'Maximum rating of all time', ru: 'Наибольший рейтинг за всё время' },
  PROFILE_LABEL_RATING: { en: 'Rating earned', ru: 'Суммарный рейтинг' },
  PROFILE_LABEL_GAMES: { en: 'Total rated games', ru: 'Всего игр с рейтингом' },
  PROFILE_LABEL_ATTENDANCE: { en: 'Game presence', ru: 'Участие в игре' },
  PROFILE_LABEL_EMAIL: { en: 'Email (hidden)', ru: 'Эл. адрес (скрыт)' },
  PROFILE_HEADER_EMAIL: { en: 'Email', ru: 'Электронный адрес' },
  PROFILE_BUTTON_STATS: { en: 'LAST ONLINE GAMES STATS', ru: 'СТАТИСТИКА ПОСЛЕДНИХ ОНЛАЙН ИГР' },
  PROFILE_BUTTON_DELETE_PROFILE: { en: 'Delete profile', ru: 'Удалить профиль' },
  PROFILE_STATS_FILTER_RATING: { en: 'Games by rating', ru: 'Игры по рейтингу' },
  PROFILE_STATS_FILTER_RATING_ALL: { en: 'No filter', ru: 'Без фильтра' },
  PROFILE_STATS_FILTER_RATING_ONLY_RATED: { en: 'Rated', ru: 'С рейтингом' },
  PROFILE_STATS_FILTER_RATING_ONLY_NOT_RATED: { en: 'Not rated', ru: 'Без рейтига' },
  PROFILE_STATS_FILTER_PLAYERS: { en: 'Games by players', ru: 'Игры по игрокам' },
  PROFILE_STATS_FILTER_PLAYERS_ALL: { en: 'No filter', ru: 'Без фильтра' },
  PROFILE_STATS_FILTER_PLAYERS_ONLY_BOT: { en: 'Only bot', ru: 'Только бот' },
  PROFILE_STATS_FILTER_PLAYERS_ONLY_REAL_PLAYERS: { en: 'With payers', ru: 'С игроками' },
  PROFILE_INFO_RATING: {
    en: 'Amateur rating never decreases. How much of it you earn depends on your results.\n\nPrestige rating is at stake in each game, but it cannot fall below zero. Once you have reached prestige status, it stays with you for good, but you cannot earn amateur rating any more.',
    ru: 'Любительский рейтинг никогда не уменьшается. Сколько очков вы заработаете, зависит от ваших результатов.\n\nРейтинг Престиж лиги вы ставите на кон в каждой игре, но он не может опуститься ниже нуля. Достигнутый статус Престиж остаётся с вами навсегда, но любительский рейтинг после этого больше не начисляется.',
  },
  PROFILE_INFO_GAMES: {
    en: 'The number of rated games in which the user took part. Games that were played without rating do not count.',
    ru: 'Количество игр на рейтинг, в которых принимал участие пользователь. Игры, которые прошли без рейтинга, здесь не учитываются.',
  },
  PROFILE_INFO_ATTENDANCE: {
    en: 'Presence shows how often the player has recently seen the deals through to the end.\n\nThe higher the value, the more reliable the partner. It covers the last 30 games and counts only games with other users, not those played against bots alone.',
    ru: 'Участие показывает, как часто в последнее время игрок доигрывал сдачи до конца, не покидая стол раньше времени.\n\nЧем выше это значение, тем надёжнее партнёр. Учитываются только последние 30 игр, причём лишь те из них, в которых за столом были другие пользователи. Игры с одними ботами в расчёт не идут.',
  },
  PROFILE_INFO_EMAIL: {
    en: 'We do not share your address with anybody. It is used only to get in touch with you and to recover your password.',
    ru: 'Мы ни с кем не делимся вашим адресом. Он нужен только для того, чтобы связаться с вами и восстановить пароль, если вы его вдруг забудете.',
  },
  PROFILE_LABEL_LOGIN_REQUIRED: {
    en: 'Please log in to your account to see the statistics of other players.\n\nLogging in also opens online play to you. Join the players, take a seat at one of the tables and start today!',
    ru: 'Пожалуйста, войдите в свою учётную запись, чтобы видеть статистику других игроков.\n\nКроме того, после входа вам откроется игра онлайн. Присоединяйтесь к игрокам, занимайте место за столом и начинайте уже сегодня!',
  },

  // The leaderboard
  LEADERS_LAST_YEAR: { en: 'Year', ru: 'Год' },
  LEADERS_LAST_MONTH: { en: 'Month', ru: 'Месяц' },
  LEADERS_LAST_TWO_WEEKS: { en: '14 days', ru: '14 дней' },
  LEADERS_LAST_DAY: { en: '24 hours', ru: '24 часа' },
  LEADERS_MAX_RATING: { en: 'Of all time', ru: 'За всё время' },
  LEADERS_CURRENT_RATING: { en: 'Current positions', ru: 'Текущее положение' },
  LEADERS_LABEL_NO_DATA: { en: 'No data for this period', ru: 'Нет данных за выбранный период' },

  // Shown instead of a percentage as the presence of a player who hasn't played lately
  ATTENDANCE_NONE: { en: 'N/A', ru: 'Н/Д' },

  // Shown when the user may enter the prestige league
  PRO_UNLOCKED_HEADER: { en: 'Prestige', ru: 'Престиж' },
  PRO_UNLOCKED_TEXT: {
    en: 'Congratulations, you have outgrown the Amateur league!\n\n• The Prestige league is now open to you\n• Your rating has been converted to prestige rating\n• You no longer earn rating in the Amateur league\n• Your rating is now your stake in the Prestige league',
    ru: 'Поздравляем, вы переросли Любительскую лигу!\n\n• Теперь вам открыта Престиж лига\n• Ваш рейтинг переведён в рейтинг Престиж лиги\n• В Любительской лиге рейтинг вам больше не начисляется\n• Теперь ваш рейтинг - это ваша ставка в Престиж лиге',
  },

  // Reasons why a table can't be joined or opened
  ERROR_COLYSEUS_4212: { en: 'Room not found', ru: 'Комната не найдена' },
  ERROR_INVITATION_OVER: {
    en: 'This table is gone. Ask for a new link.',
    ru: 'Этого стола больше нет. Попросите новую ссылку.',
  },
  ERROR_COLYSEUS_4216_SIDES: {
    en: 'All sides are occupied, try another table',
    ru: 'Все места уже заняты, попробуйте другой стол',
  },
  ERROR_COLYSEUS_4216_STARTED: {
    en: 'Can not join game that is already started',
    ru: 'Вы не можете войти в игру, которая уже начата',
  },
  ERROR_COLYSEUS_4216_RATING: {
    en: 'Your rating is too low for Prestige league table. You need at least ${rating} rating points to join this league.',
    ru: 'Ваш рейтинг слишком низок для стола Престиж лиги. Вам нужно как минимум ${rating} очков рейтинга, чтобы вступить в эту лигу.',
  },
  ERROR_COLYSEUS_4216_TABLES: {
    en: 'Others sit at all the tables that you have opened. Finish one of these games first.',
    ru: 'За всеми столами, которые вы открыли, сидят другие игроки. Сначала доиграйте одну из этих партий.',
  },
  ERROR_COLYSEUS_4216_FULL: {
    en: 'There is no room for another table at the moment. Sit down at one that has a free seat, or try again later.',
    ru: 'Сейчас для нового стола нет места. Сядьте за стол, где есть свободное место, или попробуйте позже.',
  },
  ERROR_COLYSEUS_4216_PINCODE: {
    en: 'PIN code is incorrect. Users at the table can tell it to you.',
    ru: 'PIN-код неверный. Пользователи за столом могут сказать его вам.',
  },

  // Alerts about a lost connection, a lost place at the table or a refused request
  ERROR_GENERIC_HEADER: { en: 'Connection closed', ru: 'Соединение прервано' },
  ERROR_GENERIC_TEXT: {
    en: 'Connection was closed due to error\n\n${error}',
    ru: 'Соединение было прервано из-за ошибки\n\n${error}',
  },
  ERROR_LOBBY_HEADER: { en: 'Connection closed', ru: 'Соединение прервано' },
  ERROR_LOBBY_TEXT: {
    en: 'Lobby was disconnected because of network problems. Try to reconnect later.',
    ru: 'Соединение с лобби было прервано из-за ошибки подключения. Попробуйте вернуться позже.',
  },
  ERROR_SERVER_MESSAGE_HEADER: { en: 'Server error', ru: 'Ошибка сервера' },
  ERROR_SERVER_MESSAGE_TEXT: { en: '${error}', ru: '${error}' },
  ERROR_ROOM_CREATE_HEADER: { en: 'Could not create room', ru: 'Не удалось создать комнату' },
  ERROR_ROOM_CREATE_TEXT: { en: '${error}', ru: '${error}' },
  ERROR_ROOM_ENTER_HEADER: { en: 'Could not join room', ru: 'Не удалось войти в комнату' },
  ERROR_ROOM_ENTER_TEXT: { en: '${error}', ru: '${error}' },
  ERROR_TABLE_LOST_HEADER: { en: 'The connection to the table is lost', ru: 'Связь со столом потеряна' },
  ERROR_LEAVE_BY_ERROR_HEADER: { en: 'You left the game', ru: 'Вы покинули игру' },
  ERROR_LEAVE_BY_ERROR_TEXT: { en: '${error}', ru: '${error}' },
  ERROR_LEAVE_TIMEOUT: {
    en: 'Connection closed by timeout, check your Internet connection and try to enter room again',
    ru: 'Соединение закрыто по тайм-ауту, проверьте ваше соединение с Интернетом и попробуйте войти в комнату снова.',
  },
  ERROR_SEAT_LOST_HEADER: {
    en: 'Your place at the table is gone',
    ru: 'Вашего места за столом больше нет',
  },
  ERROR_LEAVE_BY_SERVER_HEADER: { en: 'You left the game', ru: 'Вы покинули игру' },
  ERROR_LEAVE_BY_SERVER_TEXT: {
    en: 'Connection interrupted by server\n${error}',
    ru: 'Соединение было прервано сервером\n${error}',
  },
  ERROR_LEAVE_BY_SERVER_MULTIPLE_PRESENCE_HEADER: {
    en: 'You play on another device',
    ru: 'Вы играете на другом устройстве',
  },
  ERROR_LEAVE_BY_SERVER_MULTIPLE_PRESENCE_TEXT: {
    en: 'Playing with multiple devices in same room is not supported',
    ru: 'Игра с нескольких устройств не поддерживается',
  },
} satisfies Texts;
