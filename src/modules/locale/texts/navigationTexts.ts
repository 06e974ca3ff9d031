import type { Texts } from '../Language';

/** Texts for the home screen, menus, notifications, problem reports, and the screen about the app. */
export const navigationTexts = {
  // Tabs and buttons of the home screen
  TAB_SINGLE_TITLE: { en: 'Practice', ru: 'Практика' },
  TAB_SINGLE_INFO: { en: 'Single player, no Internet required', ru: 'Одиночная игра, Интернет не требуется' },
  TAB_MULTIPLAYER_TITLE: { en: 'Online', ru: 'Онлайн' },
  TAB_MULTIPLAYER_INFO: {
    en: 'Multiplayer with real players or bots',
    ru: 'Мультиплеер с игроками или ботами',
  },
  TAB_MULTIPLAYER_LOGIN: { en: 'Log in', ru: 'Войти' },
  TAB_MULTIPLAYER_LOGOUT: { en: 'Log out', ru: 'Выйти' },
  TAB_MULTIPLAYER_LEADERS: { en: 'Leaderboard', ru: 'Таблица лидеров' },
  TAB_MULTIPLAYER_CHANGELOG: { en: "What's new", ru: 'Что нового' },
  TAB_MULTIPLAYER_CONTROLS: { en: 'Controls', ru: 'Управление' },
  HOME_SCREEN_BACK: { en: 'Back', ru: 'Назад' },

  // Tabs of the leagues
  TAB_CASUAL: { en: 'Casual', ru: 'На интерес' },
  TAB_AMATEUR: { en: 'Amateurs', ru: 'Любители' },
  TAB_PRO: { en: 'Prestige', ru: 'Престиж' },

  // Shown when the app is started for the first time
  STARTUP_TAB_RU: { en: 'РУС', ru: 'РУС' },
  STARTUP_TAB_EN: { en: 'ENG', ru: 'ENG' },
  STARTUP_TAB_CAPTION: {
    en: 'Join the nineteenth-century tradition of Preferans.\n-\nIt is a classic card game that tests your strategic thinking and your style.',
    ru: 'Классическая интеллектуальная игра XIX века.\n-\nОттачивайте мастерство и бросайте вызов опытным соперникам!',
  },

  // Side menus
  DRAWER_HEADER_GAME: { en: 'Game', ru: 'Игра' },
  DRAWER_ITEM_TO_MAIN_MENU: { en: 'To main menu', ru: 'В главное меню' },
  DRAWER_ITEM_TO_MAIN_MENU_CLIENT: { en: 'To tables', ru: 'К столам' },
  DRAWER_ITEM_SETTINGS: { en: 'Game settings', ru: 'Настройки игры' },
  DRAWER_ITEM_INFO: { en: 'Current round', ru: 'Текущая сдача' },
  DRAWER_ITEM_LAST_TURN: { en: 'Last trick', ru: 'Последняя взятка' },
  DRAWER_ITEM_TAKE_MOVE_BACK: { en: 'Take back', ru: 'Отменить ход' },
  DRAWER_ITEM_REPORT: { en: 'Report a problem', ru: 'Сообщить о проблеме' },
  DRAWER_ITEM_STOP_REPLAY: { en: 'Stop replay', ru: 'Не доигрывать' },
  DRAWER_HEADER_OFFERS: { en: 'Offers', ru: 'Предложения' },
  DRAWER_ITEM_OFFER_CUSTOM: { en: 'Offer..', ru: 'Предложить..' },
  DRAWER_HEADER_CLIENT: { en: 'Online', ru: 'Онлайн' },
  DRAWER_ITEM_PIN_CODE: { en: 'PIN code ${value}', ru: 'PIN код ${value}' },
  DRAWER_ITEM_TOGGLE_CHAT_ON: { en: 'Toggle on chat notifications', ru: 'Вкл. уведомления чата' },
  DRAWER_ITEM_TOGGLE_CHAT_OFF: { en: 'Toggle off chat notifications', ru: 'Выкл. уведомления чата' },
  DRAWER_HEADER_DAILY_QUEST: { en: 'Misère of the day', ru: 'Мизер дня' },
  DRAWER_DAILY_QUEST_LEAVE: { en: 'Quit', ru: 'Выйти' },
  DRAWER_DAILY_QUEST_INFO: { en: 'Description', ru: 'Описание' },
  DRAWER_DAILY_QUEST_RESTART: { en: 'Restart', ru: 'Перезапустить' },
  DRAWER_HEADER_DAILY_QUEST_SOLUTION: { en: 'Solution', ru: 'Решение' },
  DRAWER_DAILY_QUEST_SOLUTION: { en: 'Check solution - ${tricks}', ru: 'Проверить решение - ${tricks}' },
  DRAWER_HEADER_TUTORIAL: { en: 'Tutorial', ru: 'Обучение' },
  DRAWER_TUTORIAL_QUIT: { en: 'Quit tutorial', ru: 'Выйти' },
  DRAWER_TUTORIAL_REPLAY: { en: 'Restart', ru: 'Перезапустить' },

  // The screen about the app. The lines of roles and persons are shown side by side
  ABOUT_ROLE: { en: 'Created by\n\nDesign', ru: 'Создатель\n\nДизайн' },
  ABOUT_PERSON: { en: 'Project team\n\nProject team', ru: 'Команда проекта\n\nКоманда проекта' },
  ABOUT_LEGAL: { en: '${version}', ru: '${version}' },

  // Notifications, the state of the connection, and loading
  ANDROID_CHANNEL_NAME: { en: 'Tables notifications', ru: 'Уведомления о столах' },
  ANDROID_CHANNEL_LOCAL_NAME: { en: 'Misère of the Day', ru: 'Мизер Дня' },
  NOTIFICATION_DISCONNECTED: { en: 'No connection', ru: 'Нет подключения' },
  NOTIFICATION_INTERNET_NOT_REACHABLE: {
    en: 'No connection, trying to reconnect...',
    ru: 'Нет подключения, пробуем восстановить...',
  },
  LOADING_LABEL: { en: 'Loading', ru: 'Загрузка' },
  LOADING_LABEL_ERROR: {
    en: 'Could not load data, please try again later',
    ru: 'Не удалось загрузить данные, попробуйте позднее',
  },

  // The form for reporting a problem
  REPORT_TITLE: { en: 'Report a problem', ru: 'Сообщить о проблеме' },
  REPORT_DESCRIPTION_PLACEHOLDER: { en: 'Add description here...', ru: 'Описание проблемы...' },
  REPORT_TEXT: {
    en: 'Data you share with us is current deal, history of deals in current game and application settings',
    ru: 'Будут отправлены данные о сдаче, история сдач в текущей игре и настройки приложения',
  },
  REPORT_STATUS_SENDING: { en: 'Sending report..', ru: 'Отправляю..' },
  REPORT_STATUS_DONE: {
    en: 'Thank you for your report, we will review it shortly',
    ru: 'Спасибо! Мы изучим данные в ближайшее время',
  },
  REPORT_STATUS_ERROR: {
    en: 'Problem while sending this report. Perhaps you are not connected to Internet (error code ${error})',
    ru: 'Возникла проблема при отправке отчёта. Возможно, вы не подключены к Интернету (код ошибки ${error})',
  },
  REPORT_ERROR_DESCRIPTION: {
    en: 'Please make description a little bit longer and informative',
    ru: 'Пожалуйста, сделайте описание немного длиннее и информативнее',
  },
  REPORT_EMAIL_PLACEHOLDER: {
    en: 'Add email,\nto get response from us',
    ru: 'Добавить email,\nчтобы получить ответ от нас',
  },
  REPORT_ACTION_SHEET_TITLE_LABEL: { en: 'Open mail app', ru: 'Открыть почту' },
  REPORT_ACTION_SHEET_MESSAGE_LABEL: {
    en: 'Which app would you like to open?',
    ru: 'Какое почтовое приложение вы хотите открыть?',
  },
  REPORT_ACTION_SHEET_DEFAULT_LABEL: { en: 'Default email reader', ru: 'Стандартная почта' },
  REPORT_ACTION_SHEET_CANCEL_LABEL: { en: 'Cancel', ru: 'Отмена' },
  REPORT_ACTION_SHEET_ERROR: { en: 'Could not open mail app', ru: 'Не удалось открыть почтовое приложение' },

  // Feedback by e-mail
  FEEDBACK_EMAIL_SUBJECT: { en: 'Feedback ${version}', ru: 'Отзыв ${version}' },
  FEEDBACK_EMAIL_BODY: {
    en: 'Hello! Here is what I think about Dravik Pro.\n\nBot game quality (1-5):\nInterface (1-5):\nOnline (1-5):\nOveral impression (1-5):\n\nComment:',
    ru: 'Привет! Вот что я думаю о Dravik Pro.\n\nКачество игры бота (1-5):\nИнтерфейс (1-5):\nОнлайн (1-5):\nОбщее впечатление от игры (1-5):\n\nКомментарий:',
  },
} satisfies Texts;
