import type { Texts } from '../Language';

/** Texts for the misère of the day. Players see a quest as a "task". */
export const dailyQuestTexts = {
  // Title of a quest. The texts for ${difficulty} begin with a space or are empty
  DQ_INFO_ALERT_HEADER: { en: 'Task №${id}${difficulty}', ru: 'Задача №${id}${difficulty}' },
  DQ_INFO_DIFFICULTY_EASY: { en: ' (Easy)', ru: ' (Простая)' },
  DQ_INFO_DIFFICULTY_MEDIUM: { en: ' (Medium)', ru: ' (Средняя)' },
  DQ_INFO_DIFFICULTY_HARD: { en: ' (Hard)', ru: ' (Сложная)' },
  DQ_INFO_DIFFICULTY_UNKNOWN: { en: '', ru: '' },
  DQ_INFO_ALERT_TASK12_HEADER: { en: 'The famous misère${difficulty}', ru: 'Знаменитый мизер${difficulty}' },
  DQ_INFO_ALERT_TASK137_HEADER: { en: 'The famous misère${difficulty}', ru: 'Знаменитый мизер${difficulty}' },

  // What the user has to do in a quest
  DQ_INFO_ALERT_YOU_TEXT: {
    en: 'You have ordered a misère, and the defenders will play against you knowing your cards. Try to take as few tricks as possible.',
    ru: 'Вы заказали мизер, и защитники будут играть против вас, зная ваши карты. Постарайтесь взять как можно меньше взяток.',
  },
  DQ_INFO_ALERT_OTHER_TEXT_1_2: {
    en: '${player} ordered a misère, but can he play it? Try to give him at least a single trick.',
    ru: '${player} заказал мизер, но сможет ли он его сыграть? Постарайтесь дать ему хотя бы одну взятку.',
  },
  DQ_INFO_ALERT_OTHER_TEXT_3: {
    en: '${player} ordered a misère, but can he play it? Try to give him as many tricks as possible.',
    ru: '${player} заказал мизер, но сможет ли он его сыграть? Постарайтесь дать ему как можно больше взяток.',
  },
  DQ_INFO_ALERT_OTHER_TEXT_4_5: {
    en: '${player} ordered a misère, but can he play it? Try to give him so many tricks that he goes bankrupt!',
    ru: '${player} заказал мизер, но сможет ли он его сыграть? Постарайтесь дать ему столько взяток, чтобы он обанкротился!',
  },
  DQ_INFO_PLAYER_LEFT: { en: 'Left hand', ru: 'Игрок слева' },
  DQ_INFO_PLAYER_RIGHT: { en: 'Right hand', ru: 'Игрок справа' },
  DQ_INFO_ALERT_OTHER_TEXT_TASK12: {
    en: 'This deal is a famous misère. ${player} declared a misère: how many tricks will he take?',
    ru: 'Перед вами знаменитый мизер. ${player} заказал мизер: сколько взяток он в итоге возьмёт?',
  },
  DQ_INFO_ALERT_OTHER_TEXT_TASK137: {
    en: 'This deal is a famous misère. ${player} declared a misère: how many tricks will he take?',
    ru: 'Перед вами знаменитый мизер. ${player} заказал мизер: сколько взяток он в итоге возьмёт?',
  },

  // File name of the article that introduces the misère of the day
  DQ_FIRST_TIME_INTRO: { en: 'daily_quest_intro_en', ru: 'daily_quest_intro_ru' },

  // The word "tricks" in the forms that follow a number
  DQ_LABEL_TRICKS_1: { en: 'trick', ru: 'взятка' },
  DQ_LABEL_TRICKS_2_4: { en: 'tricks', ru: 'взятки' },
  DQ_LABEL_TRICKS_MANY: { en: 'tricks', ru: 'взяток' },

  // Details of a quest
  DQ_INFO_LABEL_GOAL_LABEL: { en: 'Task goal', ru: 'Цель задачи' },
  DQ_INFO_LABEL_ATTEMPTS_LABEL: { en: 'Attempts', ru: 'Попытки' },

  // Alerts about the attempts at a quest
  DQ_ATTEMPT_COMPLETE_HEADER: { en: 'Attempt recorded', ru: 'Попытка засчитана' },
  DQ_ATTEMPT_COMPLETE_TEXT: { en: 'Current attempts', ru: 'Текущие попытки' },
  DQ_ATTEMPT_REPEATED_HEADER: { en: 'Attempt already recorded', ru: 'Попытка уже засчитана' },
  DQ_ATTEMPT_REPEATED_TEXT: {
    en: 'Attempts with the same moves only count once.',
    ru: 'Попытки с одинаковыми ходами засчитываются только один раз.',
  },
  DQ_ATTEMPT_FINISH_EARLY_LABEL: {
    en: 'You can finalize task early with current solution',
    ru: 'Вы можете закончить досрочно с текущим решением',
  },
  DQ_CONFIRM_RESTART_HEADER: { en: 'Try again?', ru: 'Попробовать ещё раз?' },
  DQ_CONFIRM_RESTART_TEXT: {
    en: 'In the current attempt you gave ${tricksCurrent}. Remaining attempts to solve this task: ${attemptsLeft}, and your best attempt is ${tricksBest}. Try again?',
    ru: 'Текущая попытка - ${tricksCurrent}. Осталось попыток, чтобы решить эту задачу: ${attemptsLeft}, и ваша лучшая попытка - ${tricksBest}. Попробовать ещё раз?',
  },
  DQ_CONFIRM_LAST_ATTEMPT_HEADER: { en: 'Finish the task?', ru: 'Закончить задачу?' },
  DQ_CONFIRM_LAST_ATTEMPT_TEXT: {
    en: 'In the current attempt you gave ${tricksCurrent}. You have no attempts left, and your best attempt is ${tricksBest}. Finish the task?',
    ru: 'Текущая попытка - ${tricksCurrent}. У вас не осталось попыток, и ваша лучшая попытка - ${tricksBest}. Закончить задачу?',
  },
  DQ_CONFIRM_STOP_HEADER: { en: 'Finish the task?', ru: 'Закончить задачу?' },
  DQ_CONFIRM_STOP_TEXT: {
    en: 'You can finish the task now if you are sure you have found the best possible solution. Attempts left to solve this task: ${attempts} and your best attempt is ${tricksBest}. Finish the task now?',
    ru: 'Вы можете закончить задачу сейчас, если уверены, что нашли лучшее возможное решение. Осталось попыток, чтобы решить эту задачу: ${attempts} и ваша лучшая попытка - ${tricksBest}. Закончить задачу сейчас?',
  },

  // Shown when the remaining cards can't change the result of a misère any more
  DQ_HEADER_OFFER_OWNER: { en: 'Result', ru: 'Результат' },
  DQ_HEADER_OFFER_TARGET: { en: 'Misère', ru: 'Мизер' },
  DQ_HEADER_OFFER_TO_OTHER: {
    en: '${owner}: ${target} takes all (${tricks})',
    ru: '${owner}: ${target} берёт всё (${tricks})',
  },
  DQ_HEADER_OFFER_TO_USER: {
    en: '${owner}: You take all (${tricks})',
    ru: '${owner}: Вы берёте всё (${tricks})',
  },
  DQ_QUEST_TRACK_INFO_NONE: {
    en: 'Player takes no tricks in this deal. Further moves will not affect the result',
    ru: 'Игрок не берёт взяток в этой сдаче. Последующие ходы не повлияют на результат',
  },
  DQ_QUEST_TRACK_INFO_SOME: {
    en: 'Player takes ${tricks}. Further moves will not affect the result',
    ru: 'Итог мизера - ${tricks}. Последующие ходы не повлияют на результат',
  },
  DQ_QUEST_TRACK_INFO_YOU_SOME: {
    en: 'You take ${tricks}. Further moves will not affect the result',
    ru: 'Ваш итог за мизер - ${tricks}. Последующие ходы не повлияют на результат',
  },
  DQ_QUEST_TRACK_BUTTON_CHECK: { en: 'Continue...', ru: 'Далее...' },

  // Result of a quest
  DQ_FINISHED_HEADER: { en: 'Task finished', ru: 'Задача окончена' },
  DQ_RESULT_TIMEOUT_HEADER: { en: 'Time is up', ru: 'Время вышло' },
  DQ_FINISHED_REWARD_TEXT: {
    en: 'Good job! You have finished the task and gained a reward',
    ru: 'Отлично! Вы завершили задание и получили награду',
  },
  DQ_FINISHED_NO_REWARD_TEXT: {
    en: 'Unfortunately you have not finished the task and did not gain a reward. Better luck next time!',
    ru: 'К сожалению, вы не завершили задание и не получили награду. В следующий раз повезет больше!',
  },
  DQ_FINISHED_GOAL_TEXT: { en: 'Task goal', ru: 'Цель задачи' },
  DQ_FINISHED_ATTEMPTS_TEXT: { en: 'Attempts', ru: 'Попытки' },
  DQ_RESULT_TIMEOUT_ERROR_TEXT: {
    en: 'Time allocated for the task has expired.',
    ru: 'Время, отведённое на решение задачи истекло.',
  },

  // Reasons for the number of stars
  DQ_STARS_REASON_3_LABEL: {
    en: 'You met the goal on the first attempt.',
    ru: 'Вы достигли цель с первой попытки.',
  },
  DQ_STARS_REASON_2_LABEL: {
    en: 'You met the goal but not on the first attempt.',
    ru: 'Вы достигли цель, но не с первой попытки.',
  },
  DQ_STARS_REASON_1_LABEL: {
    en: 'You did not reach the goal, but you managed to set the player.',
    ru: 'Вы не достигли цели, но смогли посадить играющего.',
  },
  DQ_STARS_REASON_0_LABEL: { en: "You didn't perform any tricks.", ru: 'Вы не отдали ни одной взятки.' },

  // Replays and the solution of a quest
  DQ_REPLAY_HEADER_TEXT: { en: 'Misère, ${tricks}', ru: 'Мизер, ${tricks}' },
  DQ_REPLAY_BUTTON_BACK: { en: 'Previous', ru: 'Ход назад' },
  DQ_REPLAY_BUTTON_FORWARD: { en: 'Next turn', ru: 'Дальше' },
  DQ_REPLAY_BUTTON_RESTART: { en: 'Restart', ru: 'Заново' },
  DQ_REPLAY_BUTTON_FINISH: { en: 'Finish', ru: 'Завершить' },
  DQ_REPLAY_RESULT_TEXT: {
    en: 'Task is solved: player takes ${tricks} on misère.',
    ru: 'Задача решена: итог играющего на мизере - ${tricks}.',
  },
  DQ_REPLAY_TURN_EXPLAIN_TAKE_ALL_TEXT: {
    en: 'The player is forced to take all remaining tricks.',
    ru: 'Играющий берёт все оставшиеся взятки.',
  },
  DQ_REPLAY_TURN_EXPLAIN_TEXT: {
    en: 'The player could discard ${dropCards}, but would then end the deal with ${maxContract}. The best move is to take the trick with ${takeCard} and end with only ${minContract}.\n\nYou can check this yourself: replay the task as the misère player.',
    ru: 'Играющий мог бы сбросить ${dropCards}, но тогда его итог - ${maxContract}. Лучший ход - взять взятку картой ${takeCard}, и тогда итог - всего ${minContract}.\n\nПроверьте сами: переиграйте задачу за игрока на мизере.',
  },

  // State of today's quest, shown above the list
  DQ_LIST_HAVECURRENT_ATTEMPTS_LEFT_TOP: { en: 'Attempts', ru: 'Попытки' },
  DQ_LIST_NEXTAVAILABLE_TOP: { en: 'Next task available', ru: 'Следующая задача доступна' },
  DQ_LIST_NO_CONNECTION_TOP: { en: 'You are offline', ru: 'Вы не в сети' },
  DQ_LIST_NO_CONNECTION_BOTTOM: {
    en: 'To solve the next task you need an Internet connection.',
    ru: 'Для решения следующей задачи вам требуется соединение с Интернетом',
  },
  DQ_LIST_NO_CONNECTION_RESULT: {
    en: 'To learn your result you need an Internet connection.',
    ru: 'Чтобы узнать результат, нужно соединение с Интернетом.',
  },
  DQ_LIST_NEXTNOTAVAILABLE_TOP: {
    en: 'Next task is not yet available',
    ru: 'Следующая задача пока недоступна',
  },
  DQ_LIST_NEXTNOTAVAILABLE_BOTTOM: { en: 'Until next task', ru: 'До следующей задачи' },
  DQ_LIST_FETCHNOTAVAILABLE_TOP: { en: 'No available tasks yet', ru: 'Задачи пока недоступны' },
  DQ_LIST_FETCHNOTAVAILABLE_BOTTOM: { en: 'Until new task available', ru: 'До появления новых задач' },

  // List of completed quests
  DQ_LIST_COMPLETED_HEADER: { en: 'My completed tasks', ru: 'Мои оконченные задачи' },
  DQ_LIST_SELF_RESULT: { en: 'My result', ru: 'Мой результат' },
  DQ_LIST_FINISHED: { en: 'Finished: ${when}', ru: 'Окончено: ${when}' },
  DQ_LIST_COMMON_RESULT: { en: 'Common result', ru: 'Общий результат' },
  DQ_LIST_SORT_LABEL: { en: 'Sort', ru: 'Сортировка' },
  DQ_LIST_SORT_LABEL_DEFAULT: { en: 'Date', ru: 'Дата' },
  DQ_LIST_SORT_LABEL_DIFFICULTY: { en: 'Difficulty', ru: 'Сложность' },
  DQ_LIST_SORT_LABEL_STARS: { en: 'Result', ru: 'Результат' },
  DQ_LIST_SORT_LABEL_TASK: { en: 'Task number', ru: 'Номер задания' },
  DQ_LEADERS_EMPTY_LABEL: { en: 'You have no completed tasks yet', ru: 'У вас пока нет оконченых задач' },
  DQ_LEADERS_EMPTY_LABEL_BOTTOM: {
    en: 'Solve at least one Misere of the day to appear in the leaders board',
    ru: 'Решите хотя бы один Мизер дня, чтобы попасть в таблицу лидеров',
  },

  // Errors when the app asks the server about quests
  DQ_ERROR_404_NO_QUESTS_TO_SERVE_HEADER: { en: 'No new tasks yet', ru: 'Новых задач пока нет' },
  DQ_ERROR_404_NO_QUESTS_TO_SERVE_TEXT: {
    en: 'Looks like you have solved all tasks that we had. We will add more soon enough!',
    ru: 'Похоже, вы решили все задачи, которые у нас были. Скоро мы добавим еще!',
  },
  DQ_ERROR_502_GENERIC_HEADER: { en: 'Not connected', ru: 'Нет подключения' },
  DQ_ERROR_502_GENERIC_TEXT: {
    en: 'Could not load data. Please try again later.',
    ru: 'Не удалось загрузить данные. Пожалуйста, попробуйте позже.',
  },
  DQ_ERROR_502_SOLUTION_HEADER: { en: 'Not connected', ru: 'Нет подключения' },
  DQ_ERROR_502_SOLUTION_TEXT: {
    en: 'We could not validate your solution due to a connection error. Probably your internet is not working, or there is an issue with our servers. Please try again later.',
    ru: 'Мы не смогли проверить ваше решение из-за ошибки соединения. Возможно у вас не работает интернет, либо возникла проблема с нашими серверами. Пожалуйста, попробуйте позже.',
  },
  DQ_ERROR_502_QUEST_LIST_TEXT: {
    en: 'Could not load the quest list data. Please check your internet connection or try again later.',
    ru: 'Не удалось загрузить данные списка задач. Пожалуйста, проверьте ваше соединение или попробуйте позже.',
  },
  DQ_ERROR_502_LEADERS_LIST_TEXT: {
    en: "Could not load the leaders' data. Please check your internet connection or try again later.",
    ru: 'Не удалось загрузить данные лидеров. Пожалуйста, проверьте ваше соединение или попробуйте позже.',
  },
  DQ_ERROR_GENERIC_HEADER: { en: 'Error', ru: 'Ошибка' },
  DQ_ERROR_GENERIC_TEXT: {
    en: 'Could not load data.\n\n${error}',
    ru: 'Не удалось загрузить данные.\n\n${error}',
  },

  // Notification about a new quest
  DQ_QUEST_READY_NOTIFICATION_TITLE: { en: 'New Misère of the day', ru: 'Новый Мизер Дня' },
  DQ_QUEST_READY_NOTIFICATION_MESSAGE: { en: 'Solve now!', ru: 'Решать сейчас!' },
} satisfies Texts;
