import { observer } from 'mobx-react-lite';
import type { ComponentRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { InfoButton } from '../components/InfoButton';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import type { Section, SectionData, SectionInfo } from './chart/SectionsModel';

/** The view of each section, so that the screen can scroll to it. */
export type SectionPlaces = Map<Section, ComponentRef<typeof View>>;

interface StatsDataViewProps {
  readonly sections: readonly SectionData[];
  readonly showInfo: (info: SectionInfo) => void;
  readonly places?: SectionPlaces;
}

/** The sections of the statistics, one below the other. */
export const StatsDataView = observer(function StatsDataView({
  sections,
  showInfo,
  places,
}: StatsDataViewProps) {
  return (
    <View style={styles.container}>
      {sections.map(({ id, info, view }) => (
        <View
          key={id}
          ref={(place) => {
            if (place) places?.set(id, place);
          }}
        >
          {info && (
            <View style={styles.header}>
              <Text role="heading" style={[styles.title, Styles.fonts.font_20]}>
                {info.label}
              </Text>
              <InfoButton subject={info.label} onInfo={() => showInfo(info)} />
            </View>
          )}
          {view}
        </View>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { gap: 48 },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: 20,
    paddingBottom: 8,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: Colors.hairline,
  },
  title: { color: Colors.text, fontWeight: '300' },
});
